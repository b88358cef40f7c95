/*
 * Holds the GLSL of three families of shaders: flat shapes, meshes, and passes that cover a view.
 * In each, the vertex shader hands its results to the fragment shader through the variables of the
 * shared text, and macros cut out what a step doesn't need. The attribute places of meshes are a
 * contract with GlStore, which fills 0 to 4, 14 and 15 from a geometry; 5 to 12 hold what differs
 * by instance. Uniforms are found by name, so renaming one here means renaming it in GlProgram
 * too.
 */
#include "engine/drawing/gl/GlShaders.h"

// All results have their colours multiplied by their alpha. So one with alpha 0 adds its light.

namespace engine {

namespace {

// Depth from fromWorld runs from 0 to w, but OpenGL clips from -w to w, hence the change to z:
// with w = 2, depths 0, 1 and 2 become -2, 0 and 2. The fog is linear in the position, so it can
// be worked out at the corners; it is clamped only per pixel, since clamping it here would bend it
// across a large triangle.
constexpr const char* shapeVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 area;
layout(location = 3) in vec4 color;
uniform mat4 fromWorld;
uniform vec4 fog;

void main() {
  gl_Position = fromWorld * vec4(position, 1);
  gl_Position.z = 2.0 * gl_Position.z - gl_Position.w;
  vFog = dot(fog, vec4(position, 1));
  vColor = color;
  vUv = uv;
  vArea = area;
}
)";

// A flat variable isn't blended but taken from one corner of the triangle, so all corners of a
// shape must carry the same area.
constexpr const char* shapeShared = R"(
VARYING vec4 vColor;
VARYING vec2 vUv;
VARYING float vFog;
flat VARYING vec4 vArea;
)";

// Clamping keeps a shape from reading its neighbours on the sheet: with an area that ends at 0.5,
// a uv of 0.52 reads at 0.5. The fog's colour is multiplied by alpha like every other colour. So a
// shape with alpha 0 at fog 0.25 keeps three quarters of its light and gets no fog colour.
constexpr const char* shapeFragmentShader = R"(
uniform sampler2D sheet;
uniform vec4 fogColor;
out vec4 result;

void main() {
  result = vColor;
#if TEXTURED
  result *= texture(sheet, clamp(vUv, vArea.xy, vArea.zw));
#endif
#if FOGGY
  result.rgb = mix(result.rgb, fogColor.rgb * result.a, clamp(vFog, 0.0, 1.0));
#endif
}
)";

// Daylight is shared because it runs at the vertices or, with BEST, at each pixel. It blends
// ambient light from below, the side and above by facing.y, and dims sides by direction: x = 1
// gives 0.8, x = -1 gives 1.12, z = 1 gives 0.92. The first sun is kept apart, as it alone casts
// shadows: with SHADOWED, Daylight omits it and the fragment shader adds it, times Sunshine. A
// glow of 1 shuts out all other light and puts 1 in its place.
constexpr const char* meshShared = R"(
// Otherwise all light is known at the vertices, and a pixel has only to take its colour.
#define LIT_BY_PIXEL (LAMPS > 0 || SHINY || BEST)

VARYING vec4 vColor;  // with the light in it, unless it is lit by pixel
VARYING vec2 vUv;
VARYING float vFog;
VARYING vec3 vWorld;
VARYING vec3 vNormal;
VARYING vec3 vLight;  // all but that of the lamps and of a sun that casts shadows
VARYING vec3 vSun;    // that of such a sun
VARYING vec3 vShadow;
flat VARYING float vOpening;

uniform vec4 ambient[3];
uniform vec3 toSuns[SUNS];
uniform vec4 suns[SUNS];
uniform vec4 outline;  // its colour and width
uniform vec4 finish;  // glow, highlight, how far it has dissolved, and 0 if it is additive

// The more a mesh glows, the less other light shows on it; so it keeps its hue beside a lamp.
float Unglowing() { return max(1.0 - finish.x, 0.0); }

vec3 FirstSun(vec3 facing) { return suns[0].rgb * (max(dot(facing, toSuns[0]), 0.0) * Unglowing()); }

vec3 Daylight(vec3 facing) {
  // Upright faces differ by their direction, or in the shade a pillar would vanish into its wall.
  float turn = 1.0 - facing.x * (0.16 + 0.04 * facing.x) - 0.08 * max(facing.z, 0.0);
  vec3 light = mix(ambient[1].rgb * turn, facing.y > 0.0 ? ambient[2].rgb : ambient[0].rgb, abs(facing.y));
  for (int i = 1; i < SUNS; i++) light += suns[i].rgb * max(dot(facing, toSuns[i]), 0.0);
  light = light * Unglowing() + finish.x;
#if !SHADOWED
  light += FirstSun(facing);
#endif
  return light;
}
)";

// A joint takes three texels: number 300 starts at x = 132 in row 1. A clip's frames run backwards
// through its rows: with 30 rows and phase 0.05, frame 1.5 mixes rows 29 and 28 by half. Adding
// twice the height keeps the row from going negative while the phase is below 2. Vertices past the
// clip's width don't move. Skinning replaces the placement rather than adding to it. The cross
// products turn normals rightly under uneven scale but flip them in a mirrored mesh, which side
// undoes.
constexpr const char* meshVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in ivec2 joint;
layout(location = 4) in int source;
layout(location = 5) in mat4x3 placement;
layout(location = 9) in vec4 color;
layout(location = 10) in float phase;
layout(location = 11) in int firstJoint;
layout(location = 12) in float opening;
layout(location = 14) in float share;  // of the second joint
layout(location = 15) in vec3 tint;
uniform mat4 fromWorld;
uniform vec4 fog;
uniform vec4 tiling;  // the tiles of the texture, and its offset
uniform vec2 clipRange;
uniform float side;  // -1 for a mirrored mesh
uniform mat4x3 toShadowMap;
uniform float shadowTexel;
uniform highp sampler2D joints;
uniform highp sampler2D clip;
invariant gl_Position;  // a further pass must meet the depths of the first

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
  vWorld = pose * vec4(local, 1);
  vUv = uv * tiling.xy + tiling.zw;
  vUv.y = 1.0 - vUv.y;
#if CASTS_SHADOW
  gl_Position = vec4(toShadowMap * vec4(vWorld, 1) * 2.0 - 1.0, 1);
#else
  // Upright on its face under any scale.
  vec3 facing = mat3(cross(pose[1], pose[2]), cross(pose[2], pose[0]), cross(pose[0], pose[1])) * normal;
  facing *= side * inversesqrt(max(dot(facing, facing), 1e-30));
#if OUTLINED
  vWorld += facing * outline.w;
#endif
  gl_Position = fromWorld * vec4(vWorld, 1);
  gl_Position.z = 2.0 * gl_Position.z - gl_Position.w;
  vFog = dot(fog, vec4(vWorld, 1));
  vOpening = opening;
  vNormal = facing;
  vColor = vec4(color.rgb * tint, min(color.a, 1.0));
  vLight = Daylight(facing);
  vSun = FirstSun(facing);
  // A little above the face, which would otherwise lie in its own shadow.
  vShadow = toShadowMap * vec4(vWorld + facing * (1.5 * shadowTexel), 1);
#if !LIT_BY_PIXEL
  vSun *= vColor.rgb;
  vColor.rgb *= vLight;
#endif
#endif
}
)";

// A lamp's w is the inverse of its reach: halfway there, left is 0.5 and the light a quarter.
// Shadows begin to fade at 0.9 of the way from the map's middle to its border. In main the order
// matters: colours are capped by alpha before alpha is set to 0, or light that is to be added
// would turn black. Fog comes last, so a MORE_LIGHT pass is dimmed by it but doesn't add the fog's
// colour a second time.
constexpr const char* meshFragmentShader = R"(
uniform sampler2D sheet;
uniform highp sampler2DShadow shadowMap;
uniform vec4 fogColor;
uniform vec4 eye;
uniform vec4 subject;
uniform vec4 rim;
uniform vec4 lamps[3 * LAMPS_PER_STEP];  // as in DrawList::Lamp
out vec4 result;

// How much of the first sun gets here.
float Sunshine() {
#if SHADOWED
#if BEST
  float shine = 0.0;
  for (int i = 0; i < 9; i++) {
    vec2 beside = vec2(i % 3 - 1, i / 3 - 1) * (0.8 / float(SHADOW_MAP_SIDE));
    shine += texture(shadowMap, vShadow + vec3(beside, 0)) / 9.0;
  }
#else
  float shine = texture(shadowMap, vShadow);
#endif
  // Shadows fade out towards the edges of their map.
  vec3 outward = abs(vShadow * 2.0 - 1.0);
  return mix(shine, 1.0, max(clamp(max(outward.x, outward.y) * 10.0 - 9.0, 0.0, 1.0), step(1.0, outward.z)));
#else
  return 1.0;
#endif
}

// How near a direction is to the mirrored view: the 32nd power of their cosine.
float Gleam(vec3 mirrored, vec3 toLight) {
  float gleam = max(dot(mirrored, toLight), 0.0);
  for (int i = 0; i < 5; i++) gleam *= gleam;
  return gleam;
}

vec3 Shade(vec3 surface) {
#if !LIT_BY_PIXEL && SHADOWED
  return surface * (vColor.rgb + vSun * Sunshine());
#elif !LIT_BY_PIXEL
  return surface * vColor.rgb;
#else
  vec3 facing = vNormal * inversesqrt(max(dot(vNormal, vNormal), 1e-30));
  vec3 toEye = normalize(eye.xyz - vWorld * eye.w);
  vec3 mirrored = reflect(-toEye, facing);
  vec3 light = vec3(0), gleam = vec3(0), edge = vec3(0);
#if !MORE_LIGHT
  float shine = Sunshine();
  light = BEST != 0 ? Daylight(facing) : vLight;
  if (SHADOWED != 0) light += (BEST != 0 ? FirstSun(facing) : vSun) * shine;
  gleam = suns[0].rgb * (Gleam(mirrored, toSuns[0]) * shine);
  float outward = 1.0 - clamp(dot(facing, toEye), 0.0, 1.0);
  edge = rim.rgb * (rim.a * outward * outward * outward);
#endif
  for (int i = 0; i < LAMPS; i++) {
    vec3 toLamp = lamps[3 * i].xyz - vWorld;
    float squared = dot(toLamp, toLamp) + 1e-4;
    float inverse = inversesqrt(squared);
    toLamp *= inverse;
    float left = max(1.0 - squared * inverse * lamps[3 * i].w, 0.0);
    float cone = clamp(dot(lamps[3 * i + 2], vec4(toLamp, 1)), 0.0, 1.0);
    float slant = max(dot(facing, toLamp), 0.0);
    slant *= 2.0 - slant;  // makes up for the screen's gamma: a low fire still lights the ground around it
    vec3 lamp = lamps[3 * i + 1].rgb * (left * left * cone * slant);
    light += lamp * Unglowing();
    gleam += lamp * Gleam(mirrored, toLamp);
  }
  vec3 shaded = surface * vColor.rgb * light;
#if SHINY
  shaded += (gleam * finish.y + edge) * result.a;
#endif
  return shaded;
#endif
}

// Blotches between 0 and 1: the lowest dissolve first.
float Grain() {
  vec3 waves = sin(vWorld * 8.0 + 2.2 * sin(vWorld.yzx * 5.3 + 1.0) + sin(vWorld.zxy * 17.0) * 0.6);
  return 0.5 + (waves.x + waves.y + waves.z) / 6.1;
}

// How much of a wall is left where it would hide the subject and the floor around it. Its foot stays, and
// shows where it stands.
float Remains() {
#if OPEN
  vec3 fromChest = vWorld - subject.xyz - vec3(0, 1, 0);
  vec3 toEye = normalize(eye.xyz - (vWorld - fromChest) * eye.w);
  float aside = length(fromChest - toEye * dot(fromChest, toEye));
  return 1.0 - vOpening * smoothstep(subject.w, subject.w * 0.7, aside) *
                   smoothstep(0.2, 0.8, vWorld.y - subject.y);
#else
  return 1.0;
#endif
}

void main() {
  result = vec4(1);
#if TEXTURED
  result = texture(sheet, vUv);
#endif
#if HOLED
  // Holes hide nothing and cast no shadow.
  if (result.a < 0.02) discard;
#endif
#if DISSOLVING
  float left = Grain() - finish.z;
  if (left < 0.0) discard;
#endif
#if OUTLINED
  result = vec4(outline.rgb, 1);
#elif !CASTS_SHADOW
  result.rgb = Shade(result.rgb);
#if DISSOLVING && !MORE_LIGHT
  result.rgb += vec3(1.0, 0.8, 0.55) * max(1.0 - left * 14.0, 0.0);  // the edge of a hole burns
#endif
  float remains = Remains();
  if (OPEN != 0 && remains < 0.02) discard;
  result = min(result, result.a) * (vColor.a * remains);
  result.a *= MORE_LIGHT != 0 ? 0.0 : finish.w;
#endif
#if FOGGY
  result.rgb = mix(result.rgb, fogColor.rgb * result.a, clamp(vFog, 0.0, 1.0));
#endif
}
)";

// The vertex numbers 0, 1 and 2 give the corners (-1, -1), (3, -1) and (-1, 3). The view is the
// square within that triangle, so no buffer is needed.
constexpr const char* screenShared = R"(
VARYING vec2 vPlace;  // from -1 to 1 across the view
)";

// One triangle that covers the view, as far away as can be.
constexpr const char* screenVertexShader = R"(
void main() {
  vPlace = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
  gl_Position = vec4(vPlace, 1, 1);
}
)";

constexpr const char* screenFragmentShader = R"(
uniform sampler2D sheet;  // the picture so far
uniform vec4 used;        // the part of it that is filled, and the size of a texel
uniform vec3 waves;
uniform vec4 sky[3];    // its top, horizon and disc
uniform vec2 skyMarks;  // the radius of the disc, and the brightness of the stars
uniform vec3 rays[3];
uniform vec3 toSuns[SUNS];
uniform vec4 fogColor;
out vec4 result;

// Some cells of a grid in space have a star in their middle.
float Stars(vec3 ray) {
  vec3 place = ray * 70.0;
  vec3 mixed = fract(floor(place) * vec3(0.1031, 0.1030, 0.0973));
  mixed += dot(mixed, mixed.yzx + 33.33);
  float chance = fract((mixed.x + mixed.y) * mixed.z);
  vec3 inCell = fract(place) - 0.5;
  return max(chance * 4.0 - 3.0, 0.0) * max(1.0 - dot(inCell, inCell) * 36.0, 0.0);
}

vec3 Sky() {
  vec3 ray = normalize(rays[0] + rays[1] * vPlace.x + rays[2] * vPlace.y);
  float low = 1.0 - clamp(ray.y, 0.0, 1.0);
  low *= low * low;
  vec3 color = mix(sky[0].rgb, sky[1].rgb, low);
  color += skyMarks.y * (1.0 - low * low) * Stars(ray);
  float away = distance(ray, toSuns[0]) / max(skyMarks.x, 1e-9);
  color += sky[2].rgb * (0.5 / (1.0 + 0.6 * away + 0.12 * away * away));
  color = mix(color, sky[2].rgb, clamp((1.0 - away) * 16.0, 0.0, 1.0));
#if FOGGY
  float haze = clamp(1.0 - ray.y * 7.0, 0.0, 1.0);
  color = mix(color, fogColor.rgb, haze * haze);
#endif
  return color;
}

vec3 Texel(ivec2 at) { return texelFetch(sheet, clamp(at, ivec2(0), ivec2(1.0 / used.zw - 0.5)), 0).rgb; }

// Smears the picture along its edges. Reading a texel is what costs in software, so the four pixels that are
// shaded together share the search: each reads the one diagonally outside, and the derivatives compare them.
vec3 SoftenEdges() {
  ivec2 pixel = ivec2(gl_FragCoord.xy);
  float brightness = dot(Texel(pixel + (pixel & 1) * 2 - 1), vec3(0.35, 0.55, 0.1));
  vec2 slope = vec2(dFdx(brightness), dFdy(brightness));
  slope += (0.5 - vec2(pixel.yx & 1)) * dFdy(slope.x);  // the mean of both rows and of both columns
  vec2 along = vec2(slope.y, -slope.x);
  float contrast = max(abs(along.x), abs(along.y));
  ivec2 next = ivec2(round(along / (contrast + 0.02)));
  return (Texel(pixel - next) + Texel(pixel) + Texel(pixel + next)) / 3.0;
}

void main() {
  vec2 uv = vPlace / 2.0 + 0.5;
#if SKY
  result = vec4(Sky(), 1);
#elif SOFTENS_EDGES
  result = vec4(SoftenEdges(), 1);
#else
#if WAVES
  // They die down towards the borders, beyond which there is nothing to show.
  vec2 inside = min((1.0 - abs(vPlace)) * 8.0, 1.0);
  uv += waves.x * inside * sin(uv.yx * waves.z + waves.y + vec2(0, 1.3));
#endif
  result = vec4(texture(sheet, min(uv * used.xy, used.xy - used.zw / 2.0)).rgb, 1);
#endif
}
)";

}  // namespace

// The order is shared, vertex, fragment. All three are plain strings, so a mix-up would show only
// when the driver compiles them.
const GlShaders GlShaders::shapes = {shapeShared, shapeVertexShader, shapeFragmentShader};
const GlShaders GlShaders::meshes = {meshShared, meshVertexShader, meshFragmentShader};
const GlShaders GlShaders::screen = {screenShared, screenVertexShader, screenFragmentShader};

}  // namespace engine
