/*
 * Carries out the steps of a DrawList in OpenGL and reads the result back. DrawInto uploads all
 * vertices, instances and joints once, draws the shadow maps, then runs the other steps for each
 * area, through a smaller draft if the list has a Filter step. Run reads `area_` and `scale_`,
 * which DrawInto sets beforehand. Before meshes, shapes or the sky, Prepare sets the state they
 * depend on, so a step need not know what the last one left behind. Public methods make the
 * context current first, as several may share a thread.
 */
#include "engine/drawing/gl/GlDrawing.h"

#include <GLES3/gl3.h>
// Follows the one above
#include <GLES2/gl2ext.h>

#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

using Action = DrawList::Action;

// The filter for shrinking is not set here, as DrawInto chooses it anew for each list.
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
void SetArea(decltype(glViewport) set, const Rect& area, int32_t height, Vector2 scale) {
  // The clamp keeps huge or infinite edges within what an int32 holds.
  auto whole = [](float at) { return Maths::RoundToInt32(Maths::Clamp(at, -1e6f, 1e6f)); };
  auto upward = [&](float y) { return whole((static_cast<float>(height) - y) * scale.y); };
  // Edges are rounded, not sizes, so neighbouring areas meet without a gap. At a height of 100 and
  // a scale of 1, y = 10 with a height of 30 gives bottom 60 and top 90.
  const int32_t left = whole(area.x * scale.x), bottom = upward(area.Max().y);
  set(left, bottom, whole(area.Max().x * scale.x) - left, upward(area.y) - bottom);
}

bool IsShadow(const DrawList::Step& step) {
  return step.action == Action::ClearShadows || step.action == Action::Shadows;
}

bool Covers(const DrawList::Step& step, const Rect& area) {
  return step.action == Action::Clear && step.clip.Overlap(area) == area;
}

// The parts of the screen's width and height that the world takes before it is filtered, in whole pixels.
Vector2 DraftScale(const DrawList& list) {
  if (list.detail != Detail::Coarse) return {1, 1};
  // Two thirds, rounded up to a whole pixel: a side of 100 gives 202 / 3 = 67, so 0.67.
  const auto part = [](int32_t side) {
    return static_cast<float>((2 * side + 2) / 3) / static_cast<float>(side);
  };
  return {part(list.width), part(list.height)};
}

void ReadWhole(const GlTarget& target, Texture& texture) {
  const Rect whole = {0, 0, static_cast<float>(texture.width), static_cast<float>(texture.height)};
  target.Read(whole, GL_RGBA, texture.pixels.data(), size_t{4} * texture.width);
  texture.Changed();
}

// Textures have their colours as they are, not multiplied by their alpha.
void DivideByAlpha(Texture& texture) {
  for (size_t i = 0; i < texture.pixels.size(); i += 4) {
    uint8_t* pixel = &texture.pixels[i];
    // Alpha 0 can't be divided by, and 255 would change nothing.
    if (pixel[3] == 0 || pixel[3] == 255) continue;
    for (int channel = 0; channel < 3; channel++) {
      // A colour of 64 at alpha 128 becomes 64 * 255 / 128 = 127. The limit catches colours above
      // their alpha, which would wrap round in a byte.
      pixel[channel] = static_cast<uint8_t>(std::min(pixel[channel] * 255 / pixel[3], 255));
    }
  }
}

}  // namespace

GlDrawing::GlDrawing(std::unique_ptr<GlContext> context) : context_(std::move(context)) {
  context_->MakeCurrent();
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  isSoftware_ = name && (std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe"));

  for (uint32_t* buffer : {&vertices_, &indices_, &instances_}) glGenBuffers(1, buffer);
  using Vertex = DrawList::Vertex;
  // Stays without attributes, for CoverView.
  glGenVertexArrays(1, &noVertices_);
  glGenVertexArrays(1, &shapes_);
  glBindVertexArray(shapes_);
  // Each attribute remembers the buffer bound when it is set, so later uploads into vertices_ need
  // no new setup.
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  SetGlAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
  SetGlAttribute(1, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
  SetGlAttribute(2, 4, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, min));
  SetGlAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));

  clampingSampler_ = NewSampler(GL_CLAMP_TO_EDGE);
  repeatingSampler_ = NewSampler(GL_REPEAT);
  // Colours are expected to be multiplied by their alpha already.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  // Equal depth has to pass, or a shell would vanish behind the depth that DrawDepth has just laid
  // down for it.
  glDepthFunc(GL_LEQUAL);
  glPolygonOffset(1.5f, 4);
  glDisable(GL_DITHER);
}

void GlDrawing::Draw(const DrawList& list, Atlas& atlas, const std::vector<Rect>& areas) {
  DrawInto(target_, list, atlas, 1, areas);
}

void GlDrawing::DrawCutOut(const DrawList& list, Atlas& atlas, Texture& texture) {
  // Starts from alpha 0, so what no step touches stays transparent. A target of its own leaves the
  // last picture in target_ as it was.
  DrawInto(cutOutTarget_, list, atlas, 0, {list.views[0].screen});
  ReadWhole(cutOutTarget_, texture);
  DivideByAlpha(texture);
}

void GlDrawing::Finish() {
  context_->MakeCurrent();
  glFinish();
}

void GlDrawing::DrawInto(GlTarget& target, const DrawList& list, Atlas& atlas, float alpha,
                         const std::vector<Rect>& areas) {
  const bool isBest = list.detail == Detail::Best;
  context_->MakeCurrent();
  glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
  store_.Update(atlas);
  Upload(list);
  for (GLuint sampler : {clampingSampler_, repeatingSampler_}) {
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER,
                        isBest ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST);
  }
  target.Begin(list.width, list.height, isBest);
  scale_ = {1, 1};
  // Each change between what is drawn into costs time in software. So the shadow maps come first, and the
  // world is drafted in all areas before it is filtered.
  DrawShadows(target, list);
  const auto draw = [&](std::span<const DrawList::Step> part, bool isNew) {
    for (const Rect& area : areas) {
      area_ = area;
      // A first step that clears the whole area makes this clear needless.
      if (isNew && (part.empty() || !Covers(part[0], area))) {
        Cut(list, area);
        glClearColor(0, 0, 0, alpha);
        glClear(GL_COLOR_BUFFER_BIT);
      }
      for (const DrawList::Step& step : part) {
        if (!IsShadow(step)) Run(target, list, step);
      }
    }
  };
  const std::span steps = list.steps;
  // Steps before the first Filter go into the draft, that step and the rest into the picture. In
  // Coarse detail 1200 by 900 pixels are drafted as 800 by 600. The second part is not cleared
  // anew, since the filter covers each area.
  const auto filter = std::ranges::find(steps, Action::Filter, &DrawList::Step::action);
  if (filter == steps.end()) {
    draw(steps, true);
  } else {
    const auto count = static_cast<size_t>(filter - steps.begin());
    scale_ = DraftScale(list);
    glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
    target.BeginDraft();
    draw(steps.first(count), true);
    scale_ = {1, 1};
    draw(steps.subspan(count), false);
  }
  target.End();
}

void GlDrawing::Upload(const DrawList& list) {
  // The binding of the index buffer belongs to the vertex array, so this one has to be bound
  // before the indices are filled.
  glBindVertexArray(shapes_);
  Fill(GL_ARRAY_BUFFER, vertices_, list.vertices);
  Fill(GL_ELEMENT_ARRAY_BUFFER, indices_, list.indices);
  Fill(GL_ARRAY_BUFFER, instances_, list.instances);
  glActiveTexture(GL_TEXTURE0 + GlProgram::JointUnit);
  store_.BindJoints(list.joints);
}

void GlDrawing::Cut(const DrawList& list, const Rect& clip) {
  SetArea(glScissor, clip, list.height, scale_);
  // The test is left off where it would cut nothing away.
  Switch(GL_SCISSOR_TEST, clip != list.views[0].screen);
}

void GlDrawing::DrawShadows(GlTarget& target, const DrawList& list) {
  int32_t view = -1;  // whose map is drawn into
  for (const DrawList::Step& step : list.steps) {
    if (!IsShadow(step)) continue;
    // Binds a map only when the view changes; the start at -1 makes the first shadow step bind
    // one.
    if (std::exchange(view, step.view) != step.view) {
      glActiveTexture(GL_TEXTURE0 + GlProgram::ShadowUnit);
      target.UseShadowMap(static_cast<size_t>(view), DrawList::ShadowMapSide(list.detail));
    }
    const Rect& part = step.texels;
    // An empty rectangle stands for the whole map.
    Switch(GL_SCISSOR_TEST, part != Rect());
    glScissor(static_cast<GLint>(part.x), static_cast<GLint>(part.y), static_cast<GLsizei>(part.width),
              static_cast<GLsizei>(part.height));
    if (step.action == Action::ClearShadows) {
      // glClear leaves the depth alone while its mask is off, and an earlier step may have turned
      // it off.
      glDepthMask(true);
      glClear(GL_DEPTH_BUFFER_BIT);
    } else {
      Prepare(target, list, step);
      DrawMeshes(step);
    }
  }
  if (view >= 0) target.UsePicture();
}

void GlDrawing::Run(GlTarget& target, const DrawList& list, const DrawList::Step& step) {
  const DrawList::View& view = list.views[step.view];
  const Rect clip = step.clip.Overlap(area_);
  if (clip.width == 0 || clip.height == 0) return;
  // The viewport is the whole view, not the clip, so things keep their place whichever area is
  // drawn.
  SetArea(glViewport, view.screen, list.height, scale_);
  Cut(list, clip);

  switch (step.action) {
    case Action::Clear:
      glClearColor(step.color.r, step.color.g, step.color.b, 1);
      glClear(GL_COLOR_BUFFER_BIT);
      break;
    case Action::ClearDepth:
      glDepthMask(true);
      glClear(GL_DEPTH_BUFFER_BIT);
      break;
    case Action::Solids:
    case Action::Glass:
    case Action::MoreLight:
    case Action::Outlines:
      Prepare(target, list, step);
      if (step.look.isShell) DrawDepth(step);
      DrawMeshes(step);
      break;
    case Action::Sky:
      Prepare(target, list, step);
      CoverView();
      break;
    case Action::Filter:
    case Action::Waves:
      RunFilter(target, list, step);
      break;
    case Action::ClearShadows:
    case Action::Shadows:
      break;  // drawn already
    case Action::WorldShapes:
    case Action::Shapes:
      Prepare(target, list, step);
      glBindVertexArray(shapes_);
      glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(step.count), GL_UNSIGNED_INT,
                     reinterpret_cast<const void*>(step.first * sizeof(uint32_t)));
      break;
  }
}

GlProgram& GlDrawing::UseProgram(const DrawList& list, const DrawList::Step& step) {
  const uint32_t features = GlProgram::FeaturesOf(list, step);
  // A program is built when its set of features first occurs, and kept for later steps.
  GlProgram& program = programs_.try_emplace(features, features).first->second;
  program.Use(list, step);
  return program;
}

void GlDrawing::RunFilter(GlTarget& target, const DrawList& list, const DrawList::Step& step) {
  const bool isDraft = step.action == Action::Filter;
  UseProgram(list, step).SetSource(isDraft ? DraftScale(list) : scale_, list.views[0].screen.Size());
  glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
  // A picture can't be read while it is drawn into, so Waves works from a copy. Filter finds its
  // source in the draft already.
  if (!isDraft) target.CopyToDraft();
  target.TakeDraft();
  // Without a sampler the texture's own filtering counts.
  glBindSampler(GlProgram::SheetUnit, 0);
  glViewport(0, 0, list.width, list.height);
  for (GLenum feature : {GL_DEPTH_TEST, GL_BLEND, GL_CULL_FACE}) glDisable(feature);
  Cut(list, area_);
  CoverView();
  glBindTexture(GL_TEXTURE_2D, 0);  // the draft is drawn into again
}

void GlDrawing::CoverView() {
  glBindVertexArray(noVertices_);
  // With no attributes, the vertex shader has only the number of each vertex to place this one
  // triangle by.
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

void GlDrawing::Prepare(const GlTarget& target, const DrawList& list, const DrawList::Step& step) {
  UseProgram(list, step);
  const DrawList::Look& look = step.look;
  glActiveTexture(GL_TEXTURE0 + GlProgram::SheetUnit);
  store_.Bind(look.sheet);
  glBindSampler(GlProgram::SheetUnit, look.sheet.repeats ? repeatingSampler_ : clampingSampler_);
  if (look.clip) {
    glActiveTexture(GL_TEXTURE0 + GlProgram::ClipUnit);
    store_.Bind(*look.clip);
  }

  // Shadow steps are left out because they draw into that very map.
  if (!IsShadow(step) && list.views[step.view].shadowTexel > 0) {
    glActiveTexture(GL_TEXTURE0 + GlProgram::ShadowUnit);
    target.BindShadowMap(static_cast<size_t>(step.view));
  }

  // An outline swaps which side is the front, and so does a mirrored look; a mirrored outline is
  // thus back at clockwise.
  const bool isOutline = step.action == Action::Outlines;
  const bool hides = step.action == Action::Solids || step.action == Action::Shadows || isOutline;
  // Shapes lie flat over everything, while WorldShapes are hidden by what is nearer but write no
  // depth themselves.
  Switch(GL_DEPTH_TEST, step.action != Action::Shapes);
  glDepthMask(hides);
  // What hides others blends only where it has holes or is open; of the rest, only the sky
  // replaces what is there.
  Switch(GL_BLEND, hides ? look.hasHoles || look.isOpen : step.action != Action::Sky);
  // A face that is seen from one side only casts its shadow from both.
  Switch(GL_CULL_FACE, look.geometry && step.action != Action::Shadows);
  // An outline is the inside of a slightly larger mesh, as far as that stands out behind the mesh itself.
  glFrontFace(look.isMirrored != isOutline ? GL_CCW : GL_CW);
  // Pushes the depths in the map a little away from the light, so that faces don't shade
  // themselves.
  Switch(GL_POLYGON_OFFSET_FILL, step.action == Action::Shadows);
}

// Of what is drawn next, only the nearest faces show.
void GlDrawing::DrawDepth(const DrawList::Step& step) {
  glColorMask(false, false, false, false);
  glDepthMask(true);
  DrawMeshes(step);
  // The depth is complete now, and the DrawMeshes that follows in Run passes only where it
  // matches.
  glDepthMask(false);
  glColorMask(true, true, true, true);
}

void GlDrawing::DrawMeshes(const DrawList::Step& step) {
  store_.Bind(step.look.geometry);
  glBindBuffer(GL_ARRAY_BUFFER, instances_);
  using Instance = DrawList::Instance;
  // The offset selects the first instance, as OpenGL ES 3.0 can't start at a later one: with first
  // = 3 the data begins three Instances into the buffer. So the attributes are set again for each
  // step.
  auto set = [&](uint32_t place, int32_t count, GLenum type, size_t offset) {
    SetGlAttribute(place, count, type, sizeof(Instance), step.first * sizeof(Instance) + offset, true);
  };
  for (uint32_t i = 0; i < 4; i++) set(5 + i, 3, GL_FLOAT, offsetof(Instance, world) + i * sizeof(Vector3));
  set(9, 4, GL_FLOAT, offsetof(Instance, color));
  set(10, 1, GL_FLOAT, offsetof(Instance, phase));
  set(11, 1, GL_INT, offsetof(Instance, firstJoint));
  set(12, 1, GL_FLOAT, offsetof(Instance, opening));
  // `triangles` holds indices, three to a triangle, so its size is the count as it stands.
  glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(step.look.geometry->triangles.size()),
                          GL_UNSIGNED_INT, nullptr, static_cast<GLsizei>(step.count));
}

void GlDrawing::Read(Texture& texture) {
  context_->MakeCurrent();
  ReadWhole(target_, texture);
}

void GlDrawing::Read(const Rect& area, uint8_t* pixels, size_t pitch) {
  context_->MakeCurrent();
  // Blue comes first here, unlike in ReadWhole, and the caller sets the bytes from row to row.
  target_.Read(area, GL_BGRA_EXT, pixels, pitch);
}

bool GlDrawing::CopyToWindow() {
  context_->MakeCurrent();
  return target_.CopyToWindow();
}

}  // namespace engine
