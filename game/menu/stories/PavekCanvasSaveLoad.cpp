#include "game/menu/stories/PavekCanvasSaveLoad.h"

#include "game/story/stage/CapturedPicture.h"
#include "game/story/windows/SystemUi.h"

namespace game {

namespace {

// Slots are square. Faces stand a little above the middle. Each pixel is the mean of those that the slot has no room for:
// thin lines would be torn.
Image SquareOf(const Image& picture) {
    constexpr float eyes = 0.62f;
    constexpr int enough = 256;
    const int side = std::min(picture.width, picture.height), each = std::max(side / enough, 1);
    const int left = (picture.width - side) / 2, low = int(float(picture.height - side) * eyes);
    Image square(side / each, side / each);
    for (int y = 0; y < square.height; ++y)
        for (int x = 0; x < square.width; ++x) {
            for (int part = 0; part < 3; ++part) {
                int sum = 0;
                for (int i = 0; i < each * each; ++i)
                    sum += picture.At(left + x * each + i % each, low + y * each + i / each)[part];
                square.At(x, y)[part] = uint8_t(sum / (each * each));
            }
            square.At(x, y)[3] = 255;
        }
    return square;
}

}  // namespace

void PavekCanvasSaveLoad::Wake() {
    _mode->choice.SubscribeChanges(this, [this](const std::string&) {
        if (IsOpen()) ShowSlots();
    });
    OnOpen.Subscribe(this, [this] { Begin(); });
    OnClose.Subscribe(this, [this] { End(); });
}

void PavekCanvasSaveLoad::OpenMode(std::string_view mode) {
    GetObject().SetActive(true);  // wakes it
    _mode->Choose(mode);
    Open();
}

void PavekCanvasSaveLoad::Begin() {
    _engine->UiManager().SetMenuOpen(true);
    TakePicture();
    _engine->SaveManager().ReadAllSaveData();
    ShowSlots();
}

void PavekCanvasSaveLoad::End() {
    _engine->UiManager().SetMenuOpen(false);
    _gridPage->ClearItems();
    _engine->SaveManager().SetCaptureTexture(nullptr);
}

// Of the stage alone, when it is next drawn.
void PavekCanvasSaveLoad::TakePicture() {
    const auto& cameras = _engine->Cameras().CameraList();
    if (cameras.empty()) return;
    auto& capture = cameras.front()->GetCamera().GetObject().Add<CameraCapture>();
    capture.Taken.Subscribe(this, [this](const AdvGraphicInfoPtr& picture) {
        const Image stage = picture->File->Texture()->texture->Read();
        if (IsOpen()) _engine->SaveManager().SetCaptureTexture(std::make_shared<const Image>(SquareOf(stage)));
    });
}

void PavekCanvasSaveLoad::ShowSlots() {
    AdvSaveManager& saves = _engine->SaveManager();
    std::vector<AdvSaveData*> slots;
    if (saves.isAutoSave) slots.push_back(&saves.AutoSaveData());
    for (AdvSaveData& slot : saves.SaveDataList()) slots.push_back(&slot);
    _gridPage->Init(int(slots.size()), [this, slots](Object& item, int index) {
        item.Get<PavekCanvasSaveLoadItem>()->Init(*slots[size_t(index)], index, IsSave(),
                                                  [this](AdvSaveData& tapped) { OnTap(tapped); });
    });
    _gridPage->CreateItems(_gridPage->CurrentPage());
    ShowQuick();
}

void PavekCanvasSaveLoad::ShowQuick() {
    const AdvSaveData& quick = _engine->SaveManager().QuickSaveData();
    _quickText->SetText(IsSave() ? "Quick save" : "Quick load");
    _quickDate->SetText(quick.IsSaved() ? quick.DateText() : "Nothing saved yet");
    _quickButton->SetInteractable(IsSave() || quick.IsSaved());
}

void PavekCanvasSaveLoad::OnTap(AdvSaveData& data) {
    if (!IsSave()) {
        LoadAsync(data);
        return;
    }
    const auto save = [this, &data] {
        Save(data);
        ShowSlots();
    };
    if (data.IsSaved()) SystemUi::GetInstance()->OpenDialogYesNo("Save over this place?", save);
    else save();
}

void PavekCanvasSaveLoad::OnTapQuick() {
    AdvSaveData& quick = _engine->SaveManager().QuickSaveData();
    if (IsSave()) Save(quick);
    else LoadAsync(quick);
    ShowQuick();
}

void PavekCanvasSaveLoad::Save(AdvSaveData& data) {
    if (!_engine->WriteSaveData(data))
        SystemUi::GetInstance()->OpenDialog("This place couldn't be saved. Is there room on the device?", {{"OK"}});
}

Task<> PavekCanvasSaveLoad::LoadAsync(AdvSaveData data) {
    co_await _screens->FadeOutBlackAsync(0.3f);
    Close();
    const bool isThere = co_await _engine->OpenLoadGame(std::move(data));
    if (!isThere) _engine->StartGame();
    co_await NextFrame(2);
    co_await Until([this] { return !_engine->IsLoading(); }, DestroyToken());
    co_await _screens->FadeInAsync(0.3f);
    if (!isThere)
        SystemUi::GetInstance()->OpenDialog("This place isn't in the story any more. It begins anew.", {{"OK"}});
}

}  // namespace game
