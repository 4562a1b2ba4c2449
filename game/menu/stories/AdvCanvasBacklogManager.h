// The log: every line so far, the newest at the foot, each with its voice. It opens and closes with the story's interface.
// The story waits meanwhile; lines that come all the same, as in auto mode, appear at the foot.
#pragma once

#include "game/menu/stories/AdvBacklogCellView.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/windows/CanvasView.h"

namespace game {

class AdvCanvasBacklogManager : public CanvasView {
    EnhScrollerController<AdvBacklogCellView> _scroller;
    Ref<TextMeshNovelText> _measure;  // as the lines are set, to know how high they are
    FIELDS(AdvCanvasBacklogManager, (CanvasView), _scroller, _measure)
    METHODS(AdvCanvasBacklogManager, CanvasView, OnClickVoice, OnTapBack)

    void Wake() override;
    void Update() override;
    void ShowRows();
    void ShowNewLine(const std::shared_ptr<AdvBacklogData>& record);
    void MeasureRows();
    AdvBacklogCellData MakeRow(const std::shared_ptr<AdvBacklogData>& record);
    float HeightOf(const AdvBacklogData& record);
    std::string FindArtistId(const AdvBacklogData& record) const;
    void OnClickVoice(const AdvBacklogCellData& row);
    void OnTapBack();
    void Play(const std::vector<std::string>& paths);
    void ShowPlaying(std::string label);
    bool IsPlaying(const AdvBacklogCellData& row) const;

    Inject<AdvEngine> _engine;
    std::string _playing;  // the label of the voices that sound
    bool _isHeard = false;  // they may still be on their way
    float _untilGivenUp = 0;
};

}  // namespace game
