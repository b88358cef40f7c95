#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace Morvik {

class DataUnitCrowd;
class SoundGetter;
class TopDownPController;

// Dresses the model of a person, and holds the crown of the first crowd.
class CustomizerCrowd : public BehaviourBase {
 public:
  Ref<engine::MeshRenderer> renderer;
  Ref<engine::Transform> crownRoot;
  int32_t effectCrownId = -1;
  Ref<SoundGetter> crownGet;
  Ref<SoundGetter> crownLost;

  engine::Transform* CrownRoot() const { return crownRoot; }
  engine::Material* Material() const;
  void SetData(DataUnitCrowd* dataUnit, engine::Material* material, TopDownPController* controller);
  // Tells it with a sound for the local player's crowd.
  void EnableCrown(bool enable, bool isMine);

  // For the page of the looks, which shows the finer mesh.
  virtual void SetQuality(bool hq);
  virtual void ApplyMaterials() {}
  virtual void Apply();

  static void Describe(engine::Type& type);

 protected:
  Link<TopDownPController> pController;

 private:
  Ref<DataUnitCrowd> dataUnit_;
  Ref<engine::Material> material_;
  Ref<engine::Transform> effectCrown_;
  bool hq_ = false;
  bool effectCrownEnabled_ = false;
};

}  // namespace Morvik
