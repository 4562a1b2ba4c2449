#include "game/menu/stories/AdvCanvasBacklogManager.h"

#include "engine/core/World.h"
#include "engine/ui/Ui.h"

namespace game {

namespace {
constexpr float aroundText = 112, lowest = 160;  // of a row
constexpr float loadPatience = 5;                // seconds for a voice to arrive
}  // namespace

void AdvCanvasBacklogManager::Wake() {
    _engine->UiManager().OnChange.Subscribe(this, [this] {
        const bool isWanted = _engine->UiManager().IsOpen(AdvUiStatus::Backlog);
        if (isWanted && !IsOpen()) Open();
        else if (!isWanted) Close();
    });
    OnOpen.Subscribe(this, [this] { ShowRows(); });
    _engine->BacklogManager().OnAfterAddData.Subscribe(this, [this](AdvBacklogManager& log) {
        if (IsOpen() && log.LastLog()) ShowNewLine(log.Backlogs().back());
    });
    Ui::Current().Resized.Subscribe(this, [this] { MeasureRows(); });
    OnClose.Subscribe(this, [this] {
        if (!_playing.empty()) _engine->Sound().StopCharacterVoice(_playing);
        _playing.clear();
    });
}

void AdvCanvasBacklogManager::ShowRows() {
    std::vector<AdvBacklogCellData> rows;
    for (const auto& record : _engine->BacklogManager().Backlogs())
        if (!record->IsEmpty()) rows.push_back(MakeRow(record));
    _scroller.SetCellData(std::move(rows), false);
    _scroller->SetScrollPosition(std::numeric_limits<float>::max());
}

// In auto mode the story goes on. Who has the last line before them sees the next one, too; who reads further up stays.
void AdvCanvasBacklogManager::ShowNewLine(const std::shared_ptr<AdvBacklogData>& record) {
    const auto shown = _scroller.GetData();
    const auto cells = _scroller.GetCurrentCellViews();
    const bool isAtFoot = !cells.empty() && size_t(cells.back()->DataIndex()) + 1 == shown.size();
    std::vector<AdvBacklogCellData> rows(shown.begin(), shown.end());
    if (!rows.empty() && rows.back().backlog == record) rows.pop_back();
    rows.push_back(MakeRow(record));
    const bool follows = isAtFoot && !_scroller->IsHeld();
    const float position = _scroller->ScrollPosition();
    _scroller.SetCellData(std::move(rows), false);
    _scroller->SetScrollPosition(position);
    if (follows) _scroller->ScrollTo({0, std::numeric_limits<float>::max()}, 0.3f);
}

AdvBacklogCellData AdvCanvasBacklogManager::MakeRow(const std::shared_ptr<AdvBacklogData>& record) {
    AdvBacklogCellData row{
        .backlog = record, .artistId = FindArtistId(*record), .voicePaths = record->ExtraVoicePaths()};
    if (std::string main = record->MainVoicePath(); !main.empty())
        row.voicePaths.insert(row.voicePaths.begin(), std::move(main));
    row.isPlaying = IsPlaying(row);
    row.cellSize = HeightOf(*record);
    return row;
}

float AdvCanvasBacklogManager::HeightOf(const AdvBacklogData& record) {
    _measure->SetText(record.Text());
    const float width = _measure->GetObject().transform.Rect().Size().x;
    const float height = _measure->TextMesh().PreferredHeight(width) + aroundText;
    _measure->Clear();
    return std::max(height, lowest);
}

// Lines break elsewhere in a window of another width. What was read stays in view.
void AdvCanvasBacklogManager::MeasureRows() {
    const auto cells = _scroller.GetCurrentCellViews();
    if (!IsOpen() || cells.empty()) return;
    const int first = cells.front()->DataIndex(), last = cells.back()->DataIndex();
    for (AdvBacklogCellData& row : _scroller.GetData()) row.cellSize = HeightOf(*row.backlog);
    _scroller->RefreshSizes();
    if (size_t(last) + 1 == _scroller.GetData().size()) _scroller->SetNormalizedPosition({0, 1});
    else _scroller->JumpToDataIndex(first);
}

// Saves keep who spoke, not the face: the sheet of the characters knows it.
std::string AdvCanvasBacklogManager::FindArtistId(const AdvBacklogData& record) const {
    if (record.IsAnonymous()) return {};
    if (std::string id = record.MainCharacterId(); !id.empty()) return id;
    return _engine->DataManager().Settings().Character().FindKnownId(record.MainCharacterLabel());
}

void AdvCanvasBacklogManager::OnTapBack() { _engine->UiManager().SetStatus(AdvUiStatus::Default); }

// ---- Voices

void AdvCanvasBacklogManager::OnClickVoice(const AdvBacklogCellData& row) {
    if (row.voicePaths.empty()) return;
    const bool isStop = row.isPlaying;
    if (!_playing.empty()) _engine->Sound().StopCharacterVoice(_playing);
    if (!isStop) Play(row.voicePaths);
    ShowPlaying(isStop ? "" : row.voicePaths.front());
}

void AdvCanvasBacklogManager::Play(const std::vector<std::string>& paths) {
    for (const std::string& path : paths)
        if (IAssetFile* file = _engine->AssetFiles().GetFileCreateIfMissing(path))
            _engine->Sound().PlayVoice(paths.front(), *file, &path != &paths.front(), SoundManager::TagBacklogVoice);
    _isHeard = false;
    _untilGivenUp = loadPatience;
}

void AdvCanvasBacklogManager::ShowPlaying(std::string label) {
    _playing = std::move(label);
    for (AdvBacklogCellData& row : _scroller.GetData()) row.isPlaying = IsPlaying(row);
    _scroller.UpdateCellView();
}

bool AdvCanvasBacklogManager::IsPlaying(const AdvBacklogCellData& row) const {
    return !_playing.empty() && !row.voicePaths.empty() && row.voicePaths.front() == _playing;
}

void AdvCanvasBacklogManager::Update() {
    CanvasView::Update();
    if (_playing.empty()) return;
    const bool isHeard = _engine->Sound().IsPlayingCharacterVoice(_playing);
    _untilGivenUp -= World::Current().time.unscaledDelta;
    const bool isOver = !isHeard && (_isHeard || _untilGivenUp < 0);
    _isHeard |= isHeard;
    if (isOver) ShowPlaying("");
}

}  // namespace game
