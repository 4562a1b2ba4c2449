// Two parts that make use of any window: one above the other in tall ones, side by side in wide ones.
//
//   <Split tall="0.5 0.5" wide="0.4 0.6">
//     <Object/>     the picture: above or on the left
//     <Column/>     what belongs to it: below or on the right
//   </Split>
#pragma once

#include "engine/ui/CanvasItem.h"

namespace engine {

class Split : public CanvasItem {
    void Wake() override;
    void Place();

    // How much of the height and of the width each of them takes from its side. They may overlap.
    Vec2 _tall{0.5f, 0.5f}, _wide{0.5f, 0.5f};
    // Kept free when they stand side by side: above the second one for a header, below the first one for buttons.
    float _above = 0, _below = 0;
    FIELDS(Split, (), _tall, _wide, _above, _below)

    struct Margins {
        Vec2 low, high;
    };
    std::vector<Margins> _margins;  // that the parts had in the scene file
};

}  // namespace engine
