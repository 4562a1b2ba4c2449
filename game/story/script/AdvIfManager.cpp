#include "game/story/script/AdvIfManager.h"

#include <ranges>

#include "game/AppLog.h"
#include "game/story/script/AdvCommand.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

bool AdvIfManager::IsParentSkipping() const {
    return std::any_of(_blocks.begin(), _blocks.end() - 1, [](const Block& block) { return block.isSkipping; });
}

void AdvIfManager::OpenIfNone(std::string_view error) {
    if (!_blocks.empty()) return;
    if (!IsResumeAfterOldSave) AppLog::Error(error);
    _blocks.emplace_back();
}

void AdvIfManager::BeginIf(AdvParamManager& params, ExpressionParser& condition) {
    IsResumeAfterOldSave = false;
    _blocks.emplace_back();
    const bool isTaken = !IsParentSkipping() && params.EvaluateCondition(condition);
    _blocks.back() = {.isSkipping = !isTaken, .isMatched = isTaken};
}

void AdvIfManager::ElseIf(AdvParamManager& params, ExpressionParser& condition) {
    OpenIfNone(AdvErrorMessageText::Format(AdvErrorMessageId::ElseIf, condition.Exp()));
    if (IsParentSkipping()) return;
    Block& block = _blocks.back();
    block.isSkipping = block.isMatched || !params.EvaluateCondition(condition);
    block.isMatched |= !block.isSkipping;
}

void AdvIfManager::Else() {
    OpenIfNone(AdvErrorMessageText::Format(AdvErrorMessageId::Else));
    if (IsParentSkipping()) return;
    Block& block = _blocks.back();
    block.isSkipping = block.isMatched;
    block.isMatched = true;
}

void AdvIfManager::EndIf() {
    OpenIfNone(AdvErrorMessageText::Format(AdvErrorMessageId::EndIf));
    _blocks.pop_back();
}

bool AdvIfManager::CheckSkip(const AdvCommand& command) const {
    return !_blocks.empty() && _blocks.back().isSkipping && !command.IsIfFamily();
}

void AdvIfManager::Restore(Blocks blocks) {
    _blocks = std::move(blocks);
    _isKept = true;
    IsResumeAfterOldSave = false;
}

void AdvIfManager::Clear() {
    if (std::exchange(_isKept, false)) return;
    _blocks.clear();
    IsResumeAfterOldSave = false;
}

// From the innermost outwards.
void AdvIfManager::Write(BinaryWriter& writer, const Blocks& blocks) {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(blocks.size()));
    for (const Block& block : blocks | std::views::reverse) {
        writer.WriteBool(block.isSkipping);
        writer.WriteBool(block.isMatched);
    }
}

AdvIfManager::Blocks AdvIfManager::Read(BinaryReader& reader) {
    ReadVersion(reader);
    Blocks blocks(size_t(reader.ReadCount(2)));
    for (Block& block : blocks | std::views::reverse) {
        block.isSkipping = reader.ReadBool();
        block.isMatched = reader.ReadBool();
    }
    return blocks;
}

}  // namespace game
