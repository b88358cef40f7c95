#include "engine/drawing/gl/GlProgram.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <string>

namespace engine {

namespace {

constexpr const char* vertexShader = R"(
uniform mat4 fromWorld;
uniform vec4 fog;
out vec4 vColor;
out vec2 vUv;
out float vFog;

void Project(vec3 world) {
  gl_Position = fromWorld * vec4(world, 1);
  gl_Position.z = 2.0 * gl_Position.z - gl_Position.w;
  vFog = dot(fog, vec4(world, 1));
}

#if !MESHES
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 area;
layout(location = 3) in vec4 color;
flat out vec4 vArea;

void main() {
  Project(position);
  vColor = color;
  vUv = uv;
  vArea = area;
}

#else
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in ivec2 joint;
layout(location = 4) in int source;
layout(location = 5) in mat4x3 placement;
layout(location = 9) in vec4 color;
layout(location = 10) in float phase;
layout(location = 11) in int firstJoint;
layout(location = 14) in float share;  // of the second joint
layout(location = 15) in vec3 tint;
uniform vec4 tiling;  // the tiles of the texture, and its offset
uniform vec2 clipRange;
uniform float side;  // -1 for a mirrored mesh
uniform vec4 ambient[3];
uniform vec3 toSuns[SUNS];
uniform vec4 suns[SUNS];
uniform mat4x3 toShadowMap;
uniform float shadowTexel;
uniform highp sampler2D joints;
uniform highp sampler2D clip;
out vec3 vSun;
out vec3 vShadow;

mat4x3 Joint(int number) {
  ivec2 at = ivec2(number % JOINTS_IN_ROW * 3, number / JOINTS_IN_ROW);
  return mat4x3(texelFetch(joints, at, 0), texelFetch(joints, at + ivec2(1, 0), 0),
                texelFetch(joints, at + ivec2(2, 0), 0));
}

vec3 ClipOffset() {
  ivec2 size = textureSize(clip, 0);
  if (source >= size.x) return vec3(0);
  float frame = phase * float(size.y);
  int row = 2 * size.y - int(frame);
  vec3 stored = mix(texelFetch(clip, ivec2(source, row % size.y), 0).xzy,
                    texelFetch(clip, ivec2(source, (row - 1) % size.y), 0).xzy, fract(frame));
  return clipRange.x + stored * (clipRange.y - clipRange.x);
}

void main() {
  vec3 local = position;
  mat4x3 pose = placement;
#if BAKED
  local += ClipOffset();
#endif
#if SKINNED
  pose = Joint(firstJoint + joint.x) * (1.0 - share) + Joint(firstJoint + joint.y) * share;
#endif
  vec3 world = pose * vec4(local, 1);
  vUv = uv * tiling.xy + tiling.zw;
  vUv.y = 1.0 - vUv.y;
#if CASTS_SHADOW
  gl_Position = vec4(toShadowMap * vec4(world, 1) * 2.0 - 1.0, 1);
#else
  Project(world);
  // Upright on its face under any scale.
  vec3 facing = mat3(cross(pose[1], pose[2]), cross(pose[2], pose[0]), cross(pose[0], pose[1])) * normal;
  facing *= side * inversesqrt(max(dot(facing, facing), 1e-30));
  vec3 light = mix(ambient[1].rgb, facing.y > 0.0 ? ambient[2].rgb : ambient[0].rgb, abs(facing.y));
  for (int i = 1; i < SUNS; i++) light += suns[i].rgb * max(dot(facing, toSuns[i]), 0.0);
  vec3 sun = suns[0].rgb * max(dot(facing, toSuns[0]), 0.0);
#if SHADOWED
  vSun = color.rgb * tint * sun;
  // A little above the face, which would otherwise lie in its own shadow.
  vShadow = toShadowMap * vec4(world + facing * (1.5 * shadowTexel), 1);
#else
  light += sun;
#endif
  vColor = vec4(color.rgb * tint * light, min(color.a, 1.0));
#endif
}
#endif
)";

constexpr const char* fragmentShader = R"(
uniform sampler2D sheet;
uniform highp sampler2DShadow shadowMap;
uniform vec4 fogColor;
in vec4 vColor;
in vec2 vUv;
in float vFog;
#if !MESHES
flat in vec4 vArea;
#endif
out vec4 result;

#if SHADOWED
in vec3 vSun;
in vec3 vShadow;

float Sunshine() {
  float sum = 0.0;
  for (int i = 0; i < 9; i++) {
    vec2 beside = vec2(i % 3 - 1, i / 3 - 1) * (0.8 / float(SHADOW_MAP_SIDE));
    sum += texture(shadowMap, vShadow + vec3(beside, 0));
  }
  // Shadows fade out towards the edges of their map.
  vec3 outward = abs(vShadow * 2.0 - 1.0);
  return mix(sum / 9.0, 1.0, max(smoothstep(0.9, 1.0, max(outward.x, outward.y)), step(1.0, outward.z)));
}
#endif

// The result has its colours multiplied by its alpha.
void main() {
#if !MESHES
  result = vColor * texture(sheet, clamp(vUv, vArea.xy, vArea.zw));
#else
#if CASTS_SHADOW
  result = vec4(1);
#elif SHADOWED
  result = vec4(min(vColor.rgb + vSun * Sunshine(), 1.0), 1) * vColor.a;
#else
  result = vec4(min(vColor.rgb, 1.0), 1) * vColor.a;
#endif
#if TEXTURED
  result *= texture(sheet, vUv);
  // Holes hide nothing and cast no shadow.
  if (result.a < 0.02) discard;
#endif
#endif
#if FOGGY
  result.rgb = mix(result.rgb, fogColor.rgb * result.a, clamp(vFog, 0.0, 1.0));
#endif
}
)";

std::string ShaderHead(uint32_t features) {
  const std::pair<const char*, int64_t> numbers[] = {{"MESHES", features & GlProgram::Meshes},
                                                     {"TEXTURED", features & GlProgram::Textured},
                                                     {"SKINNED", features & GlProgram::Skinned},
                                                     {"BAKED", features & GlProgram::Baked},
                                                     {"FOGGY", features & GlProgram::Foggy},
                                                     {"SHADOWED", features & GlProgram::Shadowed},
                                                     {"CASTS_SHADOW", features & GlProgram::CastsShadow},
                                                     {"SUNS", DrawList::maxSuns},
                                                     {"SHADOW_MAP_SIDE", DrawList::shadowMapSide},
                                                     {"JOINTS_IN_ROW", GlProgram::jointsInRow}};
  std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";
  for (const auto& [name, number] : numbers) {
    head += "#define " + std::string(name) + " " + std::to_string(number) + "\n";
  }
  return head;
}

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
  glDeleteShader(shader);
}

}  // namespace

GlProgram::GlProgram(uint32_t features) : name_(glCreateProgram()) {
  const std::string head = ShaderHead(features);
  AttachShader(name_, GL_VERTEX_SHADER, head + vertexShader);
  AttachShader(name_, GL_FRAGMENT_SHADER, head + fragmentShader);
  glLinkProgram(name_);
  GLint isLinked = false;
  glGetProgramiv(name_, GL_LINK_STATUS, &isLinked);
  if (!isLinked) RaiseRefusal(name_, glGetProgramInfoLog);

  glUseProgram(name_);
  glUniform1i(glGetUniformLocation(name_, "sheet"), SheetUnit);
  glUniform1i(glGetUniformLocation(name_, "shadowMap"), ShadowUnit);
  glUniform1i(glGetUniformLocation(name_, "joints"), JointUnit);
  glUniform1i(glGetUniformLocation(name_, "clip"), ClipUnit);
  tiling_ = glGetUniformLocation(name_, "tiling");
  clipRange_ = glGetUniformLocation(name_, "clipRange");
  side_ = glGetUniformLocation(name_, "side");
}

uint32_t GlProgram::FeaturesOf(const DrawList::Step& step, const DrawList::View& view) {
  const uint32_t fog = view.fog != Vector4() ? Foggy : 0u;
  if (!step.look.geometry) return fog;
  const DrawList::Look& look = step.look;
  const uint32_t mesh = Meshes | (look.sheet.texture ? Textured : 0u) | (look.isSkinned ? Skinned : 0u) |
                        (look.clip ? Baked : 0u);
  if (step.action == DrawList::Action::Shadows) return mesh | CastsShadow;
  return mesh | fog | (view.shadowTexel > 0 ? Shadowed : 0u);
}

void GlProgram::Use(const DrawList::Step& step, const DrawList::View& view) {
  glUseProgram(name_);
  if (view != view_) SetView(view);
  const DrawList::Look& look = step.look;
  glUniform4f(tiling_, look.tiles.x, look.tiles.y, look.offset.x, look.offset.y);
  glUniform2f(clipRange_, look.clipRange.x, look.clipRange.y);
  glUniform1f(side_, look.isMirrored ? -1 : 1);
}

void GlProgram::SetView(const DrawList::View& view) {
  view_ = view;
  auto at = [&](const char* uniform) { return glGetUniformLocation(name_, uniform); };
  glUniformMatrix4fv(at("fromWorld"), 1, true, view.fromWorld[0]);
  glUniform4fv(at("fog"), 1, &view.fog.x);
  glUniform4fv(at("fogColor"), 1, &view.fogColor.r);
  glUniform4fv(at("ambient"), 3, &view.ambient[0].r);
  glUniform3fv(at("toSuns"), DrawList::maxSuns, &view.toSuns[0].x);
  glUniform4fv(at("suns"), DrawList::maxSuns, &view.suns[0].r);
  glUniformMatrix4x3fv(at("toShadowMap"), 1, false, &view.toShadowMap.right.x);
  glUniform1f(at("shadowTexel"), view.shadowTexel);
}

}  // namespace engine
