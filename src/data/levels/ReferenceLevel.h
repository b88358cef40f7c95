#pragma once

#include "data/references/Reference.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Texture;
}

namespace Morvik {

class ReferenceRewardUniversal;

// One level of a game that is played level by level: its template, its reward and its light.
class ReferenceLevel : public Reference {
 public:
  int64_t time = 30;
  int64_t moves = 10;
  int64_t difficult = 0;
  // Reading the stored form sets it by the level's order.
  Ref<ReferenceRewardUniversal> reward;
  int64_t color = -1;
  // In place of those of the materials, where they are set.
  Ref<engine::Texture> textureTerrain;
  Ref<engine::Texture> textureRoad;
  // Also the background.
  engine::Color fogColor = {0.6f, 0.8f, 0.93f, 1};
  // The ambient light.
  engine::Color skyColor = {0.75f, 0.54f, 0.4f, 1.4f};
  engine::Color equatorColor = {0, 0.46f, 1, 0};
  engine::Color groundColor = {1, 0.42f, 0.18f, 0};
  engine::Vector3 sunRotation = {50, -130, 0};  // degrees

  int64_t Difficult() const { return difficult; }
  ReferenceRewardUniversal* Reward() const;
  int64_t Color() const { return color; }
  engine::Texture* TextureTerrain() const { return textureTerrain; }
  engine::Texture* TextureRoad() const { return textureRoad; }
  engine::Color FogColor() const { return fogColor; }
  engine::Color SkyColor() const { return skyColor; }
  engine::Color EquatorColor() const { return equatorColor; }
  engine::Color GroundColor() const { return groundColor; }
  engine::Vector3 SunRotation() const { return sunRotation; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void RewardKeys(RecordKeys& keys);
};

}  // namespace Morvik
