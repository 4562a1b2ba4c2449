// The code of a screen: "M03_01" is a menu screen, "G03_03" a dialog of the play. It is also the name of the
// screen's main scene, so a code can be made from any scene's name.
#pragma once

#include <functional>
#include <string>

#include "game/Game.h"

#define SCREEN_CODES(X) \
    X(G03_03) X(G03_04) X(G03_05) X(G03_06) X(G03_07) X(G03_08) X(G91_02) X(M00_01) X(M00_02) X(M00_03) \
    X(M00_04) X(M00_05) X(M00_06) X(M00_07) X(M00_08) X(M00_09) X(M00_10) X(M00_11) X(M00_12) X(M00_13) \
    X(M00_14) X(M00_15) X(M01_01) X(M01_02) X(M01_03) X(M01_04) X(M01_05) X(M01_06) X(M02_01) X(M03_01) \
    X(M03_02) X(M03_03) X(M03_05) X(M03_06) X(M03_07) X(M03_10) X(M03_11) X(M03_17) X(M03_19) X(M03_21) \
    X(M04_01) X(M04_09) X(M05_01) X(M05_02) X(M06_01) X(M06_02) X(M06_03) X(M06_04) X(M06_05) X(M06_13) \
    X(M07_01) X(M07_02) X(M07_03) X(M07_04) X(M07_05) X(M07_06) X(M07_07) X(M07_08) X(M07_09) X(M07_10) \
    X(M07_11) X(M07_13) X(M07_14) X(M07_15) X(M07_16) X(M07_17) X(M07_18) X(M07_19) X(M07_23) X(M07_24) \
    X(M08_01) X(M08_02) X(M08_03) X(M08_04) X(M08_05) X(M08_07) X(M08_08) X(M08_09) X(M08_10) X(M08_11) \
    X(M08_13) X(M08_16) X(M08_17) X(M08_18) X(M09_01) X(M09_03) X(M09_04) X(M09_05) X(M09_06) X(M10_02) \
    X(M10_03) X(M10_06) X(M12_01) X(M12_06) X(M12_07) X(M12_09) X(M12_10) X(M12_11) X(M12_12) X(M12_16) \
    X(M12_18) X(M13_01) X(M13_02) X(M13_03) X(M13_04) X(M14_01) X(M14_02) X(M15_01) X(M15_02) X(M15_05) \
    X(M15_11) X(M15_12) X(M16_01) X(M17_01) X(M17_03) X(M17_08) X(M17_09) X(M17_10) X(M17_11) X(M19_02) \
    X(M20_01) X(M20_02) X(M20_04) X(M20_06) X(M21_01) X(M21_03) X(M50_03) X(M50_04) X(M50_07) X(M50_08) \
    X(M50_11) X(M50_12) X(M60_03) X(M60_04) X(M60_05) X(M60_06) X(M61_01) X(M61_02) X(M66_01) X(M90_01) \
    X(M90_03)

namespace game {

class SceneId {
  public:
    SceneId() = default;
    explicit SceneId(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const { return _name; }
    bool IsNone() const { return _name.empty(); }
    auto operator<=>(const SceneId&) const = default;

    static const SceneId None;
#define DECLARE_CODE(code) static const SceneId code;
    SCREEN_CODES(DECLARE_CODE)
#undef DECLARE_CODE

  private:
    std::string _name;
};

inline const SceneId SceneId::None;
#define DEFINE_CODE(code) inline const SceneId SceneId::code{#code};
SCREEN_CODES(DEFINE_CODE)
#undef DEFINE_CODE

}  // namespace game

template <>
struct std::hash<game::SceneId> {
    size_t operator()(const game::SceneId& id) const { return std::hash<std::string>()(id.Name()); }
};
