#include "game/story/script/AdvSelectionManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSelectionManager>(); });

// ---- Collecting

void AdvSelectionManager::AddSelection(AdvSelectionItem item) {
    // After a load a thread may begin anew, and asks what the save has kept.
    const auto isSame = [&](const AdvSelectionItem& kept) {
        return !kept.command && kept.jumpLabel == item.jumpLabel && kept.text == item.text;
    };
    if (item.command && !item.command->CurrentThread().IsMainThread()) std::erase_if(_selections, isSame);
    _selections.push_back(std::move(item));
}

// Of several rows for one picture the last one counts, also where a thread asks anew.
void AdvSelectionManager::AddSelectionClick(AdvSelectionItem item) {
    std::erase_if(_spriteSelections, [&](const auto& older) { return older.spriteName == item.spriteName; });
    AddClickEvent(_spriteSelections.emplace_back(std::move(item)));
}

void AdvSelectionManager::AddClickEvent(const AdvSelectionItem& item) {
    const StringGridRow* row = item.command ? &item.command->RowData() : nullptr;
    _engine->GraphicManager().AddClickEvent(item.spriteName, item.isPolygon, row, [this, name = item.spriteName] {
        const auto found = std::ranges::find(_spriteSelections, name, &AdvSelectionItem::spriteName);
        if (found != _spriteSelections.end()) Select(*found);
    });
}

bool AdvSelectionManager::IsSelectedBefore(const AdvSelectionItem& item) const {
    return _engine->SystemSaveData().IsSelected(item.text, item.jumpLabel);
}

// ---- Showing

// What isn't on the stage can't be tapped, and nobody must wait for it.
void AdvSelectionManager::DropLostPictures() {
    const AdvGraphicManager& graphics = _engine->GraphicManager();
    if (graphics.IsSilent()) return;
    std::erase_if(_spriteSelections, [&](const AdvSelectionItem& item) { return !graphics.FindObject(item.spriteName); });
}

void AdvSelectionManager::Show() {
    DropLostPictures();
    if (TotalCount() == 0) return;
    _isShowing = true;
    OnBeginShow(*this);
}

bool AdvSelectionManager::TryStartWaitInput() {
    if (!_isShowing) Show();
    if (TotalCount() == 0) return false;
    _isWaitInput = true;
    OnBeginWaitInput(*this);
    return true;
}

void AdvSelectionManager::Update() {
    if (!_isWaitInput) return;
    DropLostPictures();
    if (TotalCount() == 0) return Clear();
    for (const AdvSelectionItem& item : _spriteSelections) AddClickEvent(item);  // on another layer it is a new picture
    OnUpdateWaitInput(*this);
}

// ---- Taking

void AdvSelectionManager::Select(size_t index) {
    if (index < _selections.size()) Select(_selections[index]);
}

void AdvSelectionManager::Select(const AdvSelectionItem& item) {
    if (!_isWaitInput) return;
    const AdvSelectionItem taken = item;
    if (taken.expression) _engine->Param().EvaluateExpression(*taken.expression);
    OnSelected(taken);
    _engine->SystemSaveData().AddSelection(taken.text, taken.jumpLabel);
    Clear();
    _engine->ScenarioPlayer().MainThread().JumpManager().RegisterLabel(taken.jumpLabel);
}

void AdvSelectionManager::Clear() {
    ClearItems();
    OnClear(*this);
}

void AdvSelectionManager::ClearItems() {
    for (const AdvSelectionItem& item : _spriteSelections) _engine->GraphicManager().RemoveClickEvent(item.spriteName);
    _selections.clear();
    _spriteSelections.clear();
    _isShowing = _isWaitInput = false;
}

// ---- Saves

void AdvSelectionItem::Write(BinaryWriter& writer) const {
    writer.WriteInt(2);  // version
    writer.WriteText(jumpLabel);
    writer.WriteText(text);
    writer.WriteText(expression ? expression->Exp() : "");
    writer.WriteText(spriteName);
    writer.WriteBool(isPolygon);
}

void AdvSelectionItem::Read(BinaryReader& reader, const AdvParamManager& params) {
    const int version = ReadVersion(reader, 2);
    jumpLabel = reader.ReadText();
    text = reader.ReadText();
    if (version == 0) return;
    if (const std::string exp = reader.ReadText(); !exp.empty())
        expression = std::make_shared<ExpressionParser>(params.CompileExpression(exp));
    if (version == 1) return;
    spriteName = reader.ReadText();
    isPolygon = reader.ReadBool();
}

void AdvSelectionManager::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(1);  // version
    for (const auto* items : {&_selections, &_spriteSelections}) {
        writer.WriteInt(int32_t(items->size()));
        for (const AdvSelectionItem& item : *items) item.Write(writer);
    }
}

void AdvSelectionManager::OnRead(BinaryReader& reader) {
    const int version = ReadVersion(reader, 1);
    const auto read = [&] {
        constexpr size_t least = 6;  // bytes of a choice without texts
        std::vector<AdvSelectionItem> items(size_t(reader.ReadCount(least)));
        for (AdvSelectionItem& item : items) item.Read(reader, _engine->DataManager().Settings().DefaultParam());
        return items;
    };
    std::vector<AdvSelectionItem> buttons = read();
    std::vector<AdvSelectionItem> pictures = version == 0 ? std::vector<AdvSelectionItem>() : read();
    ClearItems();
    _selections = std::move(buttons);
    for (AdvSelectionItem& item : pictures) AddSelectionClick(std::move(item));
}

}  // namespace game
