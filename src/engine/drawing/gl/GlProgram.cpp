/*
 * Turns a step of a draw list into feature bits, builds the shader program for such a set of bits,
 * and feeds it the numbers of the step. FeaturesOf gives the bits; from them the constructor
 * writes macros, picks one of three shader texts, and compiles and links it. Uniforms are set as
 * rarely as they can be: texture units once, a view's numbers when they differ from the last ones,
 * a mesh's own at each Use. The names of macros and uniforms here must match the text in
 * GlShaders.
 */
#include "engine/drawing/gl/GlProgram.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <string>

#include "engine/drawing/gl/GlShaders.h"

namespace engine {

namespace {

// Defines each macro even when its feature is off, as 0, because the shaders test them with #if
// and also use some in plain expressions, such as OPEN != 0. Meshes and Screen get no macro, since
// the constructor chooses the text by them.
std::string ShaderHead(uint32_t features) {
  auto has = [&](uint32_t feature) -> int32_t { return (features & feature) != 0; };
  const std::pair<const char*, int32_t> numbers[] = {
      {"TEXTURED", has(GlProgram::Textured)},
      {"FOGGY", has(GlProgram::Foggy)},
      {"SKINNED", has(GlProgram::Skinned)},
      {"BAKED", has(GlProgram::Baked)},
      {"HOLED", has(GlProgram::Holed)},
      {"DISSOLVING", has(GlProgram::Dissolving)},
      {"SHADOWED", has(GlProgram::Shadowed)},
      {"CASTS_SHADOW", has(GlProgram::CastsShadow)},
      {"LAMPS", 2 * has(GlProgram::TwoLamps) + 4 * has(GlProgram::FourLamps)},
      {"MORE_LIGHT", has(GlProgram::MoreLight)},
      {"SHINY", has(GlProgram::Shiny)},
      {"BEST", has(GlProgram::Best)},
      {"OUTLINED", has(GlProgram::Outlined)},
      {"OPEN", has(GlProgram::Open)},
      {"SKY", has(GlProgram::Sky)},
      {"SOFTENS_EDGES", has(GlProgram::SoftensEdges)},
      {"WAVES", has(GlProgram::Waves)},
      {"SUNS", DrawList::maxSuns},
      {"LAMPS_PER_STEP", DrawList::lampsPerStep},
      {"SHADOW_MAP_SIDE", DrawList::ShadowMapSide(Detail::Best)},
      {"JOINTS_IN_ROW", GlProgram::jointsInRow}};
  // GLSL wants the version before everything else, so the macros can only follow it.
  std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";
  for (const auto& [name, number] : numbers) {
    head += "#define " + std::string(name) + " " + std::to_string(number) + "\n";
  }
  return head;
}

// Takes the function that reads the log, as shaders and programs have one each of the same
// signature. The zeroed buffer is a valid string even if the driver writes nothing, and just the
// first line of the log is kept.
[[noreturn]] void RaiseRefusal(GLuint name, decltype(glGetShaderInfoLog) getLog) {
  char words[500] = {};
  getLog(name, sizeof words, nullptr, words);
  throw std::runtime_error("the driver refuses a shader: " + std::string(words, std::strcspn(words, "\n")));
}

void AttachShader(GLuint program, GLenum kind, const std::string& text) {
  const GLuint shader = glCreateShader(kind);
  const char* letters = text.c_str();
  glShaderSource(shader, 1, &letters, nullptr);
  glCompileShader(shader);
  GLint isCompiled = false;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  if (!isCompiled) RaiseRefusal(shader, glGetShaderInfoLog);
  glAttachShader(program, shader);
  // An attached shader is only marked here, and goes when the program lets go of it.
  glDeleteShader(shader);
}

uint32_t FeatureIf(bool condition, uint32_t feature) { return condition ? feature : 0; }

// What decides where a mesh is, and so goes for its shadow too.
uint32_t ShapeFeatures(const DrawList::Look& look) {
  // Holes are found by the alpha of the sheet, so Holed brings Textured along, even for a shadow,
  // which otherwise needs no sheet.
  return GlProgram::Meshes | FeatureIf(look.isSkinned, GlProgram::Skinned) |
         FeatureIf(look.clip.Get(), GlProgram::Baked) |
         FeatureIf(look.hasHoles, GlProgram::Textured | GlProgram::Holed) |
         FeatureIf(look.finish.dissolved > 0, GlProgram::Dissolving);
}

// One or two lamps give TwoLamps and more give FourLamps, so three lamps run a loop of four whose
// last is black. MoreLight returns before Shadowed and Best, because its shader leaves out sun and
// daylight.
uint32_t LightFeatures(const DrawList& list, const DrawList::Step& step) {
  const DrawList::Finish& finish = step.look.finish;
  const uint32_t lamps =
      FeatureIf(step.lamps.count > 0, step.lamps.count > 2 ? GlProgram::FourLamps : GlProgram::TwoLamps) |
      FeatureIf(finish.highlight > 0 || finish.rim.a > 0, GlProgram::Shiny) |
      FeatureIf(step.look.isOpen, GlProgram::Open);
  if (step.action == DrawList::Action::MoreLight) return lamps | GlProgram::MoreLight;
  return lamps | FeatureIf(list.views[step.view].shadowTexel > 0, GlProgram::Shadowed) |
         FeatureIf(list.detail == Detail::Best, GlProgram::Best);
}

}  // namespace

GlProgram::GlProgram(uint32_t features) : name_(glCreateProgram()) {
  const std::string head = ShaderHead(features);
  const GlShaders& text = features & Meshes   ? GlShaders::meshes
                          : features & Screen ? GlShaders::screen
                                              : GlShaders::shapes;
  // Both stages get the same shared text, and VARYING makes its variables outputs of the first and
  // inputs of the second, so the two can't disagree.
  AttachShader(name_, GL_VERTEX_SHADER, head + "#define VARYING out\n" + text.shared + text.vertex);
  AttachShader(name_, GL_FRAGMENT_SHADER, head + "#define VARYING in\n" + text.shared + text.fragment);
  glLinkProgram(name_);
  GLint isLinked = false;
  glGetProgramiv(name_, GL_LINK_STATUS, &isLinked);
  if (!isLinked) RaiseRefusal(name_, glGetProgramInfoLog);

  // Uniforms go to the current program and stay with it, so the units are set once and for all
  // here.
  glUseProgram(name_);
  glUniform1i(glGetUniformLocation(name_, "sheet"), SheetUnit);
  glUniform1i(glGetUniformLocation(name_, "shadowMap"), ShadowUnit);
  glUniform1i(glGetUniformLocation(name_, "joints"), JointUnit);
  glUniform1i(glGetUniformLocation(name_, "clip"), ClipUnit);
  // A uniform that the chosen features leave unused has the place -1, which OpenGL silently
  // ignores when it is set. So Use needn't ask which features are on.
  tiling_ = glGetUniformLocation(name_, "tiling");
  clipRange_ = glGetUniformLocation(name_, "clipRange");
  side_ = glGetUniformLocation(name_, "side");
  finish_ = glGetUniformLocation(name_, "finish");
  rim_ = glGetUniformLocation(name_, "rim");
  outline_ = glGetUniformLocation(name_, "outline");
  lamps_ = glGetUniformLocation(name_, "lamps");
  waves_ = glGetUniformLocation(name_, "waves");
}

// Keep the order of these tests: the special actions return first, and what is left is a flat
// shape if it has no geometry, else a lit mesh. A filter at coarse detail gets Screen alone, which
// merely enlarges the picture.
uint32_t GlProgram::FeaturesOf(const DrawList& list, const DrawList::Step& step) {
  using Action = DrawList::Action;
  const DrawList::Look& look = step.look;
  const uint32_t fog = FeatureIf(list.views[step.view].fog != Vector4(), Foggy);
  const uint32_t texture = FeatureIf(look.sheet.texture || look.sheet.page >= 0, Textured);
  if (step.action == Action::Sky) return Screen | Sky | fog;
  if (step.action == Action::Filter) return Screen | FeatureIf(list.detail != Detail::Coarse, SoftensEdges);
  if (step.action == Action::Waves) return Screen | Waves;
  if (step.action == Action::Shadows) return ShapeFeatures(look) | CastsShadow;
  if (step.action == Action::Outlines) return ShapeFeatures(look) | Outlined | fog;
  if (!look.geometry) return texture | fog;
  return ShapeFeatures(look) | LightFeatures(list, step) | texture | fog;
}

void GlProgram::Use(const DrawList& list, const DrawList::Step& step) {
  glUseProgram(name_);
  // A program keeps its uniforms while others are in use, so steps that share a view send its
  // numbers once.
  if (const DrawList::View& view = list.views[step.view]; view != view_) SetView(view);
  if (step.action == DrawList::Action::Waves) glUniform3fv(waves_, 1, &step.waves.x);
  const DrawList::Look& look = step.look;
  if (!look.geometry) return;
  glUniform4f(tiling_, look.tiles.x, look.tiles.y, look.offset.x, look.offset.y);
  glUniform2f(clipRange_, look.clipRange.x, look.clipRange.y);
  glUniform1f(side_, look.isMirrored ? -1 : 1);
  const DrawList::Finish& finish = look.finish;
  // The last number becomes a factor of the resulting alpha: 0 makes the mesh add its light to
  // what is behind it.
  glUniform4f(finish_, finish.glow, finish.highlight, finish.dissolved, finish.isAdditive ? 0 : 1);
  glUniform4fv(rim_, 1, &finish.rim.r);
  glUniform4f(outline_, look.outline.r, look.outline.g, look.outline.b, look.outlineWidth);
  if (step.lamps.count > 0) SetLamps(list, step.lamps);
}

// Sends the lamps as one run of vectors, three for each, which the assertion guards. The set may
// hold at most lampsPerStep places, each an index into the list's lamps.
void GlProgram::SetLamps(const DrawList& list, const DrawList::LampSet& set) {
  static_assert(sizeof(DrawList::Lamp) == 3 * sizeof(Vector4));
  DrawList::Lamp lamps[DrawList::lampsPerStep] = {};  // those that stay unused are black
  for (size_t i = 0; i < set.count; i++) lamps[i] = list.lamps[set.places[i]];
  glUniform4fv(lamps_, 3 * DrawList::lampsPerStep, &lamps[0].position.x);
}

// Must follow Use, as it writes to the current program. A picture of 800 by 600 pixels gives
// texels of 1/800 by 1/600.
void GlProgram::SetSource(Vector2 part, Vector2 size) {
  glUniform4f(glGetUniformLocation(name_, "used"), part.x, part.y, 1 / size.x, 1 / size.y);
}

void GlProgram::SetView(const DrawList::View& view) {
  view_ = view;
  auto at = [&](const char* uniform) { return glGetUniformLocation(name_, uniform); };
  // This matrix is transposed on its way, while toShadowMap below goes as it is, column by column
  // from right.
  glUniformMatrix4fv(at("fromWorld"), 1, true, view.fromWorld[0]);
  glUniform4fv(at("fog"), 1, &view.fog.x);
  glUniform4fv(at("fogColor"), 1, &view.fogColor.r);
  glUniform4fv(at("ambient"), 3, &view.ambient[0].r);
  glUniform3fv(at("toSuns"), DrawList::maxSuns, &view.toSuns[0].x);
  glUniform4fv(at("suns"), DrawList::maxSuns, &view.suns[0].r);
  glUniformMatrix4x3fv(at("toShadowMap"), 1, false, &view.toShadowMap.right.x);
  glUniform1f(at("shadowTexel"), view.shadowTexel);
  glUniform4fv(at("eye"), 1, &view.eye.x);
  glUniform4fv(at("subject"), 1, &view.subject.x);
  glUniform4fv(at("sky"), 3, &view.sky.top.r);
  glUniform2f(at("skyMarks"), view.sky.discRadius, view.sky.stars);
  glUniform3fv(at("rays"), 3, &view.sky.rays[0].x);
}

}  // namespace engine
