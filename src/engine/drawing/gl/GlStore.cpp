/*
 * Keeps copies of textures, atlas pages, geometries and joints on the graphics card, and binds
 * them for drawing. Update comes first: it drops copies whose originals are gone and brings the
 * atlas pages up to date. The Bind methods then make a copy at first use, or refill it when its
 * version has changed. Textures go to whichever unit is active, so the caller has to choose that
 * before.
 */
#include "engine/drawing/gl/GlStore.h"

#include <GLES3/gl3.h>

#include "engine/drawing/Atlas.h"
#include "engine/drawing/gl/GlProgram.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Geometry.h"
#include "engine/graphics/Texture.h"

namespace engine {

namespace {

// Bound, and read texel by texel unless a sampler says otherwise.
GLuint NewGlTexture() {
  GLuint name;
  glGenTextures(1, &name);
  glBindTexture(GL_TEXTURE_2D, name);
  // OpenGL's default filter expects mipmaps, and a texture without them would count as incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  return name;
}

}  // namespace

void SetGlAttribute(uint32_t place, int32_t count, uint32_t type, size_t stride, size_t offset,
                    bool ofInstance) {
  const auto* start = reinterpret_cast<const void*>(offset);
  // Integers need their own call to reach the shader as int; the other would turn them into
  // floats. Bytes are scaled instead, so that 255 arrives as 1.
  if (type == GL_INT) {
    glVertexAttribIPointer(place, count, type, static_cast<GLsizei>(stride), start);
  } else {
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride), start);
  }
  glVertexAttribDivisor(place, ofInstance);
  glEnableVertexAttribArray(place);
}

// What has gone is forgotten before anything is looked up: its address may be another's by now.
void GlStore::Update(Atlas& atlas) {
  std::erase_if(textures_, [](const auto& entry) {
    if (entry.second.original) return false;
    glDeleteTextures(1, &entry.second.name);
    return true;
  });
  std::erase_if(geometries_, [](const auto& entry) {
    if (!entry.second.original.expired()) return false;
    glDeleteVertexArrays(1, &entry.second.array);
    glDeleteBuffers(2, entry.second.buffers);
    return true;
  });

  // Pages are added or dropped at the end to match the atlas, before the uploads, which may be for
  // a new page.
  for (; std::ssize(pages_) > atlas.PageCount(); pages_.pop_back()) glDeleteTextures(1, &pages_.back());
  while (std::ssize(pages_) < atlas.PageCount()) {
    pages_.push_back(NewGlTexture());
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, Atlas::side, Atlas::side);
  }
  for (const Atlas::Upload& upload : atlas.TakeUploads()) {
    glBindTexture(GL_TEXTURE_2D, pages_[upload.page]);
    glTexSubImage2D(GL_TEXTURE_2D, 0, upload.x, upload.y, upload.bitmap.width, upload.bitmap.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, upload.bitmap.pixels.data());
  }
}

// Leaves the texture bound and returns whether the caller must fill it. A new entry already holds
// the current version, so isNew has to be asked as well.
bool GlStore::BindTextureOf(Object& original, uint32_t version) {
  auto [entry, isNew] = textures_.try_emplace(&original);
  StoredTexture& stored = entry->second;
  if (isNew) stored = {&original, version, NewGlTexture()};
  glBindTexture(GL_TEXTURE_2D, stored.name);
  return std::exchange(stored.version, version) != version || isNew;
}

void GlStore::Bind(const DrawList::Sheet& sheet) {
  if (sheet.page >= 0) return glBindTexture(GL_TEXTURE_2D, pages_[sheet.page]);
  Texture* texture = sheet.texture;
  if (!texture || !BindTextureOf(*texture, sheet.version)) return;
  GLint maxSide;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &maxSide);
  // What is too large for the driver is halved until it fits: with a limit of 4096, a width of
  // 10000 goes to 5000 and then 2500.
  Bitmap bitmap = Bitmap::From(texture->width, texture->height, texture->pixels);
  while (std::max(bitmap.width, bitmap.height) > maxSide) bitmap = bitmap.Halved();
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, bitmap.width, bitmap.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               bitmap.pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
}

void GlStore::Bind(FloatTexture& clip) {
  // The version is always 0, so a clip is uploaded once, at its first use. One whose texels don't
  // match its size is skipped, as OpenGL would read past their end.
  if (!BindTextureOf(clip, 0) || clip.texels.size() != size_t(clip.width) * clip.height) return;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, clip.width, clip.height, 0, GL_RGBA, GL_FLOAT,
               clip.texels.data());
}

void GlStore::Bind(const std::shared_ptr<const Geometry>& geometry) {
  StoredGeometry& stored = geometries_[geometry.get()];
  // The vertex array remembers the index buffer and where each attribute is read, so binding it is
  // enough from the second time on.
  if (stored.array) return glBindVertexArray(stored.array);
  stored.original = geometry;
  glGenVertexArrays(1, &stored.array);
  glBindVertexArray(stored.array);
  glGenBuffers(2, stored.buffers);
  using Vertex = Geometry::Vertex;
  glBindBuffer(GL_ARRAY_BUFFER, stored.buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, std::span(geometry->vertices).size_bytes(), geometry->vertices.data(),
               GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, stored.buffers[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(geometry->triangles).size_bytes(),
               geometry->triangles.data(), GL_STATIC_DRAW);
  SetGlAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
  SetGlAttribute(1, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, normal));
  SetGlAttribute(2, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
  SetGlAttribute(3, 2, GL_INT, sizeof(Vertex), offsetof(Vertex, joints));
  SetGlAttribute(4, 1, GL_INT, sizeof(Vertex), offsetof(Vertex, source));
  SetGlAttribute(14, 1, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, share));
  // The shader takes three of these four bytes.
  SetGlAttribute(15, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, tint));
}

void GlStore::BindJoints(std::span<const Matrix> joints) {
  if (joints.empty()) return;
  if (!joints_) joints_ = NewGlTexture();
  glBindTexture(GL_TEXTURE_2D, joints_);
  constexpr GLsizei inRow = GlProgram::jointsInRow;
  const auto count = static_cast<GLsizei>(joints.size());
  // Rounds up to whole rows: 300 joints need two. They are sent row by row, because the last may
  // be partly filled, here with 44 joints or 132 texels, and reading a full row would run past the
  // span.
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, 3 * inRow, (count + inRow - 1) / inRow, 0, GL_RGBA, GL_FLOAT,
               nullptr);
  for (GLsizei first = 0; first < count; first += inRow) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first / inRow, 3 * std::min(inRow, count - first), 1, GL_RGBA,
                    GL_FLOAT, &joints[first]);
  }
}

}  // namespace engine
