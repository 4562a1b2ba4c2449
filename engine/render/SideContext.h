// A second context that shares the textures of the one in use. Other threads make large ones in it, because a driver
// may take longer than a frame to find memory for them.
#pragma once

#include <EGL/egl.h>

#include <functional>
#include <mutex>

namespace engine {

class SideContext {
  public:
    // Beside the calling thread's own context, which has this number.
    void Open(int number);
    // Waits for those that are at work.
    void Close();

    // Runs the work on the calling thread with gl::Context() as on the main thread. False, and nothing is done,
    // without a context or where the driver shares none.
    bool Run(const std::function<void()>& work);

    // Of the context that the calling thread has by Run, or 0.
    static int Number();

  private:
    bool Make();

    std::mutex _mutex;
    int _number = 0;
    EGLDisplay _display = EGL_NO_DISPLAY;
    EGLContext _main = EGL_NO_CONTEXT, _context = EGL_NO_CONTEXT;  // made when it is first needed
};

}  // namespace engine
