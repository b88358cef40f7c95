#pragma once

namespace engine {

// The text of two shaders that work together. GlProgram puts its features before each, as macros.
struct GlShaders {
  const char* shared;  // goes before both
  const char* vertex;
  const char* fragment;

  // Flat shapes: pictures, letters, particles.
  static const GlShaders shapes;
  static const GlShaders meshes;
  // What covers a whole view: the sky, and the filters.
  static const GlShaders screen;
};

}  // namespace engine
