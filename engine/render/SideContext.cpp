#include "engine/render/SideContext.h"

#include <GLES3/gl3.h>

#include "engine/core/Guard.h"

namespace engine {

namespace {
thread_local int threadNumber = 0;
}

int SideContext::Number() { return threadNumber; }

void SideContext::Open(int number) {
    std::lock_guard lock(_mutex);
    _display = eglGetCurrentDisplay();
    _main = eglGetCurrentContext();
    _number = _main ? number : 0;  // a window may have a context of another kind
}

void SideContext::Close() {
    std::lock_guard lock(_mutex);
    if (_context) eglDestroyContext(_display, _context);
    _context = EGL_NO_CONTEXT;
    _number = 0;
}

bool SideContext::Make() {
    EGLint id = 0, count = 0;
    EGLConfig config;
    eglQueryContext(_display, _main, EGL_CONFIG_ID, &id);
    const EGLint wanted[] = {EGL_CONFIG_ID, id, EGL_NONE};
    if (!eglChooseConfig(_display, wanted, &config, 1, &count) || !count) return false;
    // Only contexts that answer a reset in the same way share anything.
    for (const EGLint onReset : {EGL_NO_RESET_NOTIFICATION, EGL_LOSE_CONTEXT_ON_RESET}) {
        const EGLint kind[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_OPENGL_RESET_NOTIFICATION_STRATEGY, onReset,
                               EGL_NONE};
        _context = eglCreateContext(_display, config, _main, kind);
        if (_context) return true;
    }
    return false;
}

bool SideContext::Run(const std::function<void()>& work) {
    std::lock_guard lock(_mutex);
    if (!_number) return false;
    if ((!_context && !Make()) || !eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context)) {
        _number = 0;
        return false;
    }
    threadNumber = _number;
    const ScopeGuard done([this] {
        glFinish();  // the other context may use it all from now on
        threadNumber = 0;
        eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    });
    work();
    return true;
}

}  // namespace engine
