// How much smaller than the window its picture is drawn, for whoever draws pictures of its own: SetRenderScale.
#pragma once

namespace engine {

float RenderScale();

}  // namespace engine
