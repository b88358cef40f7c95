#pragma once

#include <memory>

namespace engine {

// A connection to OpenGL ES 3. All that was made in it ends with it.
class GlContext {
 public:
  virtual ~GlContext() = default;

  // One that needs no display. Where there is none, it raises an exception that says why.
  static std::unique_ptr<GlContext> CreateHeadless();

  // From now on calls of OpenGL mean this one.
  virtual void MakeCurrent() = 0;
};

}  // namespace engine
