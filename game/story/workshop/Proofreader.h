// Reads an imported episode for mistakes that its commands don't see for themselves: jumps to nowhere, branches without an
// end, words that nobody knows, files that aren't there. They are told as the commands tell theirs, by StringGridRow.
//
// A warning is for what does as it is told, though hardly anybody means it.
#pragma once

#include <functional>

#include "game/story/script/AdvDataManager.h"

namespace game {

class TextRoom;

class Proofreader {
  public:
    using Warn = std::function<void(const StringGridRow& row, std::string_view message, int column)>;
    Proofreader(const AdvDataManager& data, Warn warn) : _data(data), _warn(std::move(warn)) {}

    // The windows that rows may name.
    void Read(const std::vector<std::string>& windows);
    // Pictures, artists and sounds that nobody has made yet. The episode is called as its folder.
    void ReadFiles(const std::string& episode, const Warn& missing);

  private:
    void CheckLabels();
    void CheckBranches();
    void CheckFileNames();
    void CheckTexts();
    void CheckWindows(const std::vector<std::string>& windows);
    void CheckArtists();
    void CheckTargets(const std::vector<std::string>& windows);

    void WarnOfSharedVoices();
    // Label by label, for these depend on the rows before.
    void WarnOfCovers(const AdvScenarioLabelData& label);
    void WarnOfLines(const AdvScenarioLabelData& label);
    void WarnOfWaits(const AdvScenarioLabelData& label);
    void WarnOfCutNames(const AdvScenarioLabelData& label, const TextRoom& room);
    void WarnOfCutLines(const AdvScenarioPageData& page, const TextRoom& room);
    void WarnOfSilentPage(const AdvScenarioPageData& page);
    void Warning(const AdvCommand& command, std::string_view message, AdvColumnName column);

    const AdvDataManager& _data;
    Warn _warn;
};

}  // namespace game
