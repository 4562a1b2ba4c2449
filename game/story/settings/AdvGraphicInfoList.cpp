#include "game/story/settings/AdvGraphicInfoList.h"

namespace game {

void AdvGraphicInfoList::AddRow(std::string_view dataType, const StringGridRow& row,
                                const IAssetFileSettingData& owner) {
    _infos.push_back(std::make_shared<AdvGraphicInfo>(std::string(dataType), int(_infos.size()),
                                                      std::string(owner.Key()), row, owner));
}

AdvGraphicInfoPtr AdvGraphicInfoList::Main() const {
    if (_infos.size() == 1) return _infos[0];
    AdvGraphicInfoPtr otherwise;
    for (const auto& info : _infos) {
        if (info->Conditional.empty()) otherwise = otherwise ? otherwise : info;
        else if (info->CheckCondition()) return info;
    }
    return otherwise;
}

AdvGraphicInfoPtr AdvGraphicInfoList::At(int index) const {
    return size_t(index) < _infos.size() ? _infos[size_t(index)] : nullptr;
}

bool AdvGraphicInfoList::HasNoFileType() const {
    return std::ranges::all_of(_infos, [](const auto& info) { return info->FileType.empty(); });
}

}  // namespace game
