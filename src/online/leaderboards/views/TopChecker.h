#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/displays/FeatureChecker.h"

namespace engine {
class SceneObject;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class DataFeature;
class DataTop;
class IRank;

// Opens the way to a leaderboard at a rank, after a preview at a lower one, and shows the player's place.
class TopChecker : public FeatureChecker, public Subscriber {
 public:
  enum class TopState { None, Hide, Preview, Open };

  Ref<engine::TextGraphic> captionText;
  std::string dataTopId = "tops.earnings";
  std::string dataPreviewId = "features.randomBonuses";
  Ref<engine::SceneObject> PreviewTransf, FinalTransf;
  std::string previewHint;  // a text key: what is to come, and when

  std::string Description() override { return "[TopChecker]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;
  void OnPreviewClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void OnChanged() override {}

 private:
  void Update();
  // Whether it has changed.
  bool SetState(TopState state);
  void UpdateView();
  void OnChangedTop();

  TopState state_ = TopState::None;
  Link<IRank> rank_;
  Link<DataFeature> previewDataFeature_;
  Link<DataTop> dataTop_;
};

}  // namespace Morvik
