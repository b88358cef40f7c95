#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"

namespace engine {
class Canvas;
}

namespace Morvik {

class DataResources;
class IUIItem;

// The bar of the player's resources at the top of the screen. A window may have it show others for a while.
class PanelPlayer : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Transform> resourcesRoot;
  Ref<engine::Canvas> canvas;
  std::string premium = "resources.premium";  // comes late in the guide

  // The last one that was made.
  static PanelPlayer* Instance();
  // Shows the resources with these ids.
  void Set(const std::vector<std::string>& filter);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  // Without a filter, all that are visible.
  void Init(DataResources* resources, std::vector<std::string> filter);
  void ShowResource(const std::string& id, int32_t index);
  static int64_t TutorialStep();

  Link<DataResources> dataResources_;
  engine::Map<std::string, Ref<IUIItem>> resourceItems_;
  Ref<engine::SceneObject> empty_;  // keeps the place of the premium currency until that is shown
};

}  // namespace Morvik
