/*
 * Opens OpenGL ES 3 through EGL without a window or a surface, so drawing has to go into
 * framebuffers. Failures to connect, to create or to switch are raised as exceptions.
 */
#include "engine/drawing/gl/GlContext.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include <stdexcept>

namespace engine {

namespace {

class HeadlessContext : public GlContext {
 public:
  HeadlessContext() {
    display_ = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (display_ == EGL_NO_DISPLAY || !eglInitialize(display_, nullptr, nullptr)) {
      throw std::runtime_error("no EGL driver works without a display");
    }
    // eglCreateContext makes a context for the API that is bound, so this comes first.
    eglBindAPI(EGL_OPENGL_ES_API);
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    if (context_ == EGL_NO_CONTEXT) throw std::runtime_error("the EGL driver has no OpenGL ES 3");
  }

  // The display is never terminated: all clients of the process share it.
  ~HeadlessContext() override {
    // EGL keeps a destroyed context alive as long as it is current, so it is let go first.
    if (eglGetCurrentContext() == context_) eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, nullptr);
    eglDestroyContext(display_, context_);
  }

  void MakeCurrent() override {
    // Makes repeated calls cheap, so callers need not track which context is current.
    if (eglGetCurrentContext() == context_) return;
    if (!eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_)) {
      throw std::runtime_error("the EGL driver refuses its context");
    }
  }

 private:
  EGLDisplay display_;
  EGLContext context_;
};

}  // namespace

std::unique_ptr<GlContext> GlContext::CreateHeadless() { return std::make_unique<HeadlessContext>(); }

}  // namespace engine
