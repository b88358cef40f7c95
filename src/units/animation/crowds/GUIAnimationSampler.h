#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class FloatTexture;
class Mesh;
class SkinnedRenderer;
}  // namespace engine

namespace Morvik::GPUANIMATION {

// The tool that bakes clips for crowds. A second after its start it plays each one on its character, and
// writes how far each vertex moves to "Tavren/OBJECT_CLIP.exr" in the data folder. The range of these
// distances, which the clip's material needs, goes to the log. See Material::Clip.
class GUIAnimationSampler : public engine::Component {
 public:
  Ref<engine::ClipPlayer> animation;
  Ref<engine::SkinnedRenderer> skinnedMesh;
  std::vector<std::string> clips;
  Ref<engine::Mesh> referenceMesh;  // the same vertices at rest
  int32_t framesCount = 30;

  // Also takes the first clip player and the first skinned renderer here or below.
  void Init(std::vector<std::string> clips);
  // All that it has baked.
  const std::vector<Ref<engine::FloatTexture>>& Textures() const { return textures_; }
  // Gives each vertex the middle of its column in the second set of places.
  static void SetUV2(engine::Mesh* mesh);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine GetSamplesCoroutine();
  Routine GetSample(std::string clip);
  Routine GetFrames(std::string clip);
  Routine UploadFile(std::string name, Ref<engine::FloatTexture> texture);
  engine::FloatTexture* MakeTexture() const;

  std::vector<engine::Vector3> firstPositions_;
  // Of the clip in hand: the offsets of each frame, and the range of all their numbers.
  std::vector<std::vector<engine::Vector3>> frames_;
  float min_ = 0, max_ = 0;
  bool isSaved_ = false;
  std::vector<Ref<engine::FloatTexture>> textures_;
};

}  // namespace Morvik::GPUANIMATION
