// What says how a drawn figure is put together: NAME.json beside its pictures. It is kept as long as somebody holds it.
//
//   class AvatarData : public DrawnFile<AvatarData> { ... };
//   std::shared_ptr<const AvatarData> avatar = AvatarData::Load("drawn/koharu");
#pragma once

#include "engine/core/Assets.h"
#include "engine/data/Json.h"
#include "game/AppLog.h"

namespace game {

template <class T>
class DrawnFile {
  public:
    // None, with a line in the log, when there is no such file or it is damaged.
    static std::shared_ptr<const T> Load(const std::string& address) {
        static auto& living = *new std::map<std::string, std::weak_ptr<const T>>;
        if (auto known = living[address].lock()) return known;
        try {
            const auto text = ReadAsset(address + ".json");
            if (!text) throw std::runtime_error(address + ".json is missing");
            auto data = std::make_shared<T>(ReadJson<T>(*text, address + ".json"));
            data->_address = address;
            living[address] = data;
            return data;
        } catch (const std::exception& error) {
            AppLog::Error(error.what(), ": nothing is shown in its place");
            return nullptr;
        }
    }
    const std::string& Address() const { return _address; }

  private:
    std::string _address;
};

}  // namespace game
