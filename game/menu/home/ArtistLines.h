// What the artist of a card may say now: greetings by the hour, words for some days of the year, and what always fits.
#pragma once

#include "engine/data/DateTime.h"
#include "game/master/ClientTables.h"

namespace game {

class ArtistLines {
  public:
    using Line = std::shared_ptr<const AssetCharacterLineParam>;

    // Of all lines of the card's artist those that fit.
    void Load(const std::string& cardId, const std::vector<Line>& lines, const DateTime& now);
    void Clear() { _lines.clear(); }
    // The key of its text; none when there is nothing to say. Never the same twice running while there are others.
    std::string Pick();

    // A period may be written with its dates, or come back: "21:30" every day, "12/24 18:00" every year. Those may lead
    // over midnight or the new year.
    static bool IsOpen(const AssetCharacterLineParam& line, const DateTime& now);

  private:
    std::vector<Line> _lines;  // what matters most first
    int _last = -1;
};

}  // namespace game
