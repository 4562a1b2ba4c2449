// For the sources of this folder: OpenGL ES and the context in use.
#pragma once

#include <GLES3/gl3.h>

namespace engine::gl {

// The number of the context in use, 0 without a screen. Names made in another one are void. A headless
// screen makes its context here, at the first drawing.
int Context();
bool HasContext();  // without making one

// On another thread: makes textures that the main thread uses afterwards, so that no frame waits for their memory.
// False, and nothing is done, where that is impossible.
bool Beside(const std::function<void()>& make);

// Deletes a name if its context still lives. From the main thread.
void Forget(void (*remove)(GLsizei, const GLuint*), unsigned name, int context);

// What stands for the window: 0, or the picture that a headless screen draws into.
unsigned WindowFramebuffer();

// Counts changes of anything that can be drawn: a frame that repeats the last one isn't drawn again.
extern uint64_t revision;
// Carries out the window's calls that wait for the end of the frame.
void Flush();
// The same, and the window has the picture then, whatever it was drawn into.
void FinishWindow();
// Whether the window already shows what this frame's calls would draw.
bool IsShown();
void EndFrame();

}  // namespace engine::gl
