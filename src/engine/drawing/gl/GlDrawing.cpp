#include "engine/drawing/gl/GlDrawing.h"

#include <GLES3/gl3.h>

#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

using Action = DrawList::Action;

GLuint NewSampler(GLint wrap) {
  GLuint name;
  glGenSamplers(1, &name);
  glSamplerParameteri(name, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(name, GL_TEXTURE_WRAP_T, wrap);
  return name;
}

template <class T>
void Fill(GLenum kind, GLuint buffer, const std::vector<T>& items) {
  glBindBuffer(kind, buffer);
  glBufferData(kind, std::span(items).size_bytes(), items.data(), GL_STREAM_DRAW);
}

void Switch(GLenum feature, bool on) { on ? glEnable(feature) : glDisable(feature); }

// OpenGL counts from the bottom.
void SetArea(decltype(glViewport) set, const Rect& area, int32_t height) {
  auto whole = [](float at) { return Maths::RoundToInt32(Maths::Clamp(at, -1e6f, 1e6f)); };
  const int32_t left = whole(area.x), bottom = whole(area.Max().y);
  set(left, height - bottom, whole(area.Max().x) - left, bottom - whole(area.y));
}

}  // namespace

GlDrawing::GlDrawing(std::unique_ptr<GlContext> context) : context_(std::move(context)) {
  context_->MakeCurrent();
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  isSoftware_ = name && (std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe"));

  for (uint32_t* buffer : {&vertices_, &indices_, &instances_}) glGenBuffers(1, buffer);
  using Vertex = DrawList::Vertex;
  glGenVertexArrays(1, &shapes_);
  glBindVertexArray(shapes_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  SetGlAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
  SetGlAttribute(1, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
  SetGlAttribute(2, 4, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, min));
  SetGlAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));

  clampingSampler_ = NewSampler(GL_CLAMP_TO_EDGE);
  repeatingSampler_ = NewSampler(GL_REPEAT);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthFunc(GL_LEQUAL);
  glPolygonOffset(1.5f, 4);
  glDisable(GL_DITHER);
}

void GlDrawing::Draw(const DrawList& list, Atlas& atlas) {
  context_->MakeCurrent();
  glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
  store_.Update(atlas);
  Upload(list);
  for (GLuint sampler : {clampingSampler_, repeatingSampler_}) {
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER,
                        list.isFine ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST);
  }
  glActiveTexture(GL_TEXTURE0 + GlProgram::ShadowUnit);
  target_.Begin(list.width, list.height, list.isFine);
  isInShadowMap_ = false;
  for (const DrawList::Step& step : list.steps) Run(list, step);
  target_.End();
}

void GlDrawing::Upload(const DrawList& list) {
  glBindVertexArray(shapes_);
  Fill(GL_ARRAY_BUFFER, vertices_, list.vertices);
  Fill(GL_ELEMENT_ARRAY_BUFFER, indices_, list.indices);
  Fill(GL_ARRAY_BUFFER, instances_, list.instances);
  glActiveTexture(GL_TEXTURE0 + GlProgram::JointUnit);
  store_.BindJoints(list.joints);
}

void GlDrawing::Run(const DrawList& list, const DrawList::Step& step) {
  const DrawList::View& view = list.views[step.view];
  const bool isShadow = step.action == Action::ClearShadows || step.action == Action::Shadows;
  if (std::exchange(isInShadowMap_, isShadow) != isShadow) {
    glActiveTexture(GL_TEXTURE0 + GlProgram::ShadowUnit);
    isShadow ? target_.UseShadowMap() : target_.UsePicture();
  }
  if (!isShadow) {
    SetArea(glViewport, view.screen, list.height);
    SetArea(glScissor, step.clip, list.height);
    Switch(GL_SCISSOR_TEST, step.clip != list.views[0].screen);
  }

  switch (step.action) {
    case Action::Clear:
      glClearColor(step.color.r, step.color.g, step.color.b, 1);
      glClear(GL_COLOR_BUFFER_BIT);
      break;
    case Action::ClearDepth:
    case Action::ClearShadows:
      glDepthMask(true);
      glClear(GL_DEPTH_BUFFER_BIT);
      break;
    case Action::Shadows:
    case Action::Solids:
    case Action::Glass:
      Prepare(step, view);
      DrawMeshes(step);
      break;
    case Action::WorldShapes:
    case Action::Shapes:
      Prepare(step, view);
      glBindVertexArray(shapes_);
      glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(step.count), GL_UNSIGNED_INT,
                     reinterpret_cast<const void*>(step.first * sizeof(uint32_t)));
      break;
  }
}

void GlDrawing::Prepare(const DrawList::Step& step, const DrawList::View& view) {
  const uint32_t features = GlProgram::FeaturesOf(step, view);
  programs_.try_emplace(features, features).first->second.Use(step, view);

  const DrawList::Look& look = step.look;
  glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
  store_.Bind(look.sheet);
  glBindSampler(GlProgram::SheetUnit, look.sheet.repeats ? repeatingSampler_ : clampingSampler_);
  if (look.clip) {
    glActiveTexture(GL_TEXTURE0 + GlProgram::ClipUnit);
    store_.Bind(*look.clip);
  }

  const bool hides = step.action == Action::Solids || step.action == Action::Shadows;
  Switch(GL_DEPTH_TEST, step.action != Action::Shapes);
  glDepthMask(hides);
  Switch(GL_BLEND, !hides || look.sheet.texture);
  // A face that is seen from one side only casts its shadow from both.
  Switch(GL_CULL_FACE, step.action == Action::Solids || step.action == Action::Glass);
  glFrontFace(look.isMirrored ? GL_CCW : GL_CW);
  Switch(GL_POLYGON_OFFSET_FILL, step.action == Action::Shadows);
}

void GlDrawing::DrawMeshes(const DrawList::Step& step) {
  store_.Bind(step.look.geometry);
  glBindBuffer(GL_ARRAY_BUFFER, instances_);
  using Instance = DrawList::Instance;
  auto set = [&](uint32_t place, int32_t count, GLenum type, size_t offset) {
    SetGlAttribute(place, count, type, sizeof(Instance), step.first * sizeof(Instance) + offset, true);
  };
  for (uint32_t i = 0; i < 4; i++) set(5 + i, 3, GL_FLOAT, offsetof(Instance, world) + i * sizeof(Vector3));
  set(9, 4, GL_FLOAT, offsetof(Instance, color));
  set(10, 1, GL_FLOAT, offsetof(Instance, phase));
  set(11, 1, GL_INT, offsetof(Instance, firstJoint));
  glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(step.look.geometry->triangles.size()),
                          GL_UNSIGNED_INT, nullptr, static_cast<GLsizei>(step.count));
}

void GlDrawing::Read(Texture& texture) {
  context_->MakeCurrent();
  target_.Read(texture);
}

bool GlDrawing::CopyToWindow() {
  context_->MakeCurrent();
  return target_.CopyToWindow();
}

}  // namespace engine
