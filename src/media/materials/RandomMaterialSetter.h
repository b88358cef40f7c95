#pragma once

#include "core/services/BehaviourBase.h"
#include "media/materials/MaterialSettings.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik {

// Dresses its renderers in one material, drawn at its start.
class RandomMaterialSetter : public BehaviourBase {
 public:
  std::vector<Ref<engine::Material>> randomMaterials;
  std::vector<Ref<engine::Renderer>> renderers;
  std::vector<MaterialSettings> materialSettings;  // of two with one name the later counts

  void Generate();
  // Also at its end, since the materials that it has changed are shared.
  void SetDefault() { Apply("default"); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Generate(); }
  void WhenDestroyed() override { SetDefault(); }

 private:
  // Answers whether there are such settings.
  bool Apply(const std::string& name);
};

}  // namespace Morvik
