// An artist on the stage of a story: what a row of the sheet asks of her. All columns may stay empty; what is empty
// changes nothing.
//
// | column | what it takes | until |
// |---|---|---|
// | Arg1 | who: Koharu | |
// | Arg2 | pose, held: idle, mic, sax, umbrella ... | another pose, or idle |
// | Arg3 | where: the layer left, center or right. Who walks in comes from that side | |
// | Anim1 | gesture: wave, nod, shake, bow, laugh, think, surprise, look_down, cheer, dance, listen. keep: the pose or
//           gesture goes on although the voice is over | it is over; what repeats: the end of the line |
// | Face | neutral, soft, smile, laugh, wide, think, sad, shy, angry, shut, wink; or a face set of assets/data/Faces.json;
//          off: none | the next one |
// | Eye | whom or what she looks at: an artist's name, away, thing, down, up, you; or u, d, l, r, ul, ur, dl, dr as the
//         reader sees it. Eyes go first, the head follows | the next one |
// | Lip | Lips follow her voice by themselves. off: they stay still, for somebody heard on a recording; on: they move
//         again. With restore (on restore) the face has its mouth back as soon as the voice is over | the next one |
// | Effect | a mark beside her head, by its name | it is over |
// | Cam1 | another view: 0 her face, 1 half of her from the side, 2 from below, 3 over her shoulder; off: all who are
//          there | the next one |
// | Cam2 | seconds that the camera takes to get there; 1 when empty | |
// | Delay | seconds until all this happens | |
#pragma once

#include "game/characters/Artist.h"
#include "game/story/sheets/StringGridRow.h"

namespace game {

class AdvGraphicObjectCharacter : public Component {
  public:
    void SetCommandArg(const StringGridRow& row);
    // The row follows in 0.2 s: what she does comes to its end.
    void SetCommandArgDelayAdvanceNotification(const StringGridRow& row);

  private:
    FIELDS(AdvGraphicObjectCharacter, ())
};

}  // namespace game
