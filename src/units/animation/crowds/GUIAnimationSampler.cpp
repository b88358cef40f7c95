/*
 * Bakes clips into textures, one column per vertex and one row per frame. WhenStarted checks the
 * fields and starts a chain of routines: for each clip GetSample plays it, GetFrames collects the
 * offsets and their range, MakeTexture scales them into colours and UploadFile writes the file.
 * The clips share the frames, the range and isSaved_, so they must run one after another.
 */
#include "units/animation/crowds/GUIAnimationSampler.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/files/FileSystem.h"
#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::GPUANIMATION {

namespace {

constexpr float pauseBetweenSamples = 0.01f;

}  // namespace

void GUIAnimationSampler::Init(std::vector<std::string> clips) {
  animation = object->GetBelow<engine::ClipPlayer>();
  skinnedMesh = object->GetBelow<engine::SkinnedRenderer>();
  this->clips = std::move(clips);
}

// With 4 vertices x becomes 0.125, 0.375, 0.625 and 0.875.
void GUIAnimationSampler::SetUV2(engine::Mesh* mesh) {
  const size_t count = mesh->vertices.size();
  mesh->uv2.resize(count);
  for (size_t i = 0; i < count; i++)
    mesh->uv2[i] = {(static_cast<float>(i) + 0.5f) / static_cast<float>(count), 0.9815f};
}

void GUIAnimationSampler::WhenStarted() {
  // The offsets are taken vertex by vertex, so both meshes need the same count; framesCount below
  // 1 would leave no rows.
  if (!animation || !skinnedMesh || !skinnedMesh->mesh || !referenceMesh || framesCount < 1 ||
      referenceMesh->vertices.size() != skinnedMesh->mesh->vertices.size()) {
    return engine::Log::Error(object->name + " needs a clip player, a skinned mesh and its reference mesh",
                              this);
  }
  firstPositions_ = referenceMesh->vertices;
  Start(GetSamplesCoroutine());
}

Routine GUIAnimationSampler::GetSamplesCoroutine() {
  co_await Seconds(1);
  for (size_t i = 0; i < clips.size(); i++) {
    // Reset for each clip, since GetSample can return before UploadFile sets it.
    isSaved_ = false;
    Routine sample = GetSample(clips[i]);
    co_await sample;
    if (isSaved_) engine::Log::Info("Get sample: " + clips[i] + " compete!", this);
    co_await NextFrame();
  }
}

Routine GUIAnimationSampler::GetSample(std::string clip) {
  animation->Stop();
  if (!animation->Play(clip)) {
    engine::Log::Error(object->name + " has no clip " + clip, this);
    co_return;
  }
  co_await Seconds(pauseBetweenSamples);
  Routine frames = GetFrames(clip);
  co_await frames;
  animation->Stop();

  engine::Log::Info(engine::Text::Format("{0}: {1}<--->{2}", clip, min_, max_), this);
  Routine upload = UploadFile(skinnedMesh->object->name + "_" + clip + ".exr", MakeTexture());
  co_await upload;
}

Routine GUIAnimationSampler::GetFrames(std::string clip) {
  // An inverted range, so that the first offset replaces both ends.
  min_ = std::numeric_limits<float>::infinity();
  max_ = -min_;
  frames_.clear();
  for (int32_t frame = 0; frame < framesCount; frame++) {
    animation->Play(clip);  // it may have run out during the pause
    // With 30 frames, frame 15 seeks to 0.5 and the last one to 29/30; the end itself is not
    // sampled.
    animation->Seek(clip, static_cast<float>(frame) / static_cast<float>(framesCount));
    std::vector<engine::Vector3>& offsets = frames_.emplace_back(skinnedMesh->Bake()->vertices);
    for (size_t i = 0; i < offsets.size(); i++) {
      // Subtracts in place, so frames_ keeps offsets from the rest pose and not positions.
      const engine::Vector3& offset = offsets[i] -= firstPositions_.at(i);
      min_ = std::min({min_, offset.x, offset.y, offset.z});
      max_ = std::max({max_, offset.x, offset.y, offset.z});
    }
    co_await Seconds(pauseBetweenSamples);
  }
}

engine::FloatTexture* GUIAnimationSampler::MakeTexture() const {
  const auto width = static_cast<int32_t>(firstPositions_.size());
  const auto height = static_cast<int32_t>(frames_.size());
  // Maps the range to 0 to 1: with -1 and 3 as its ends, an offset of 0 becomes 0.25. A range
  // without width would divide by zero, so it gives 0.
  const auto part = [&](float offset) { return max_ > min_ ? (offset - min_) / (max_ - min_) : 0; };
  engine::FloatTexture* texture = engine::FloatTexture::Create(width, height);
  for (int32_t frame = 0; frame < height; frame++) {
    for (int32_t vertex = 0; vertex < width; vertex++) {
      const engine::Vector3& offset = frames_[frame][vertex];
      // Frame 0 goes to row 0 and the others count down from the last row: of 30 frames, frame 1
      // lands in row 29 and frame 29 in row 1. The second channel holds z and the third holds y.
      texture->At(vertex, (height - frame) % height) = {part(offset.x), part(offset.z), part(offset.y), 1};
    }
  }
  return texture;
}

Routine GUIAnimationSampler::UploadFile(std::string name, Ref<engine::FloatTexture> texture) {
  // Kept before saving, so Textures() has it even when the file fails.
  textures_.push_back(texture);
  co_await Seconds(pauseBetweenSamples);
  const std::string& dataFolder = engine::Client::Current().settings.dataFolder;
  if (dataFolder.empty()) {
    engine::Log::Error("There is no data folder for " + name, this);
    co_return;
  }
  const std::string folder = dataFolder + "/Tavren/", bytes = texture->EncodeExr();
  engine::FileResult result = engine::FileSystem::MakeFolder(folder);
  if (result) result = engine::FileSystem::Replace(folder + name, bytes);
  isSaved_ = static_cast<bool>(result);
  if (isSaved_) {
    engine::Log::Info(engine::Text::Format("Saved file to: {0}; {1}", folder + name, bytes.size()), this);
  } else {
    engine::Log::Error(result.Message(), this);
  }
}

void GUIAnimationSampler::Describe(engine::Type& type) {
  type.Field("animation", &GUIAnimationSampler::animation);
  type.Field("skinnedMesh", &GUIAnimationSampler::skinnedMesh);
  type.Field("clips", &GUIAnimationSampler::clips);
  type.Field("referenceMesh", &GUIAnimationSampler::referenceMesh);
  type.Field("framesCount", &GUIAnimationSampler::framesCount);
}
ENGINE_TYPE(GUIAnimationSampler)

}  // namespace Morvik::GPUANIMATION
