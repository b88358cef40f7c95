#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

class ItemTopPlayer;
class PlayerCrowd;

// The live ranking: the three strongest crowds, and below them the player's while it is none of these.
class PanelPlayersCrowd : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> topMembersPlacer;
  Ref<engine::Rectangle> ownNonTopMemberPlacer;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelPlayersCrowd"; }
  void SetDescription(const std::string& description) override { object->name = description; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void OnChange() { isOutdated_ = true; }
  void UpdateTop();
  void ShowTop();
  void ShowOwn();

  std::vector<Ref<PlayerCrowd>> players_;
  std::vector<Ref<ItemTopPlayer>> topItems_;
  Ref<ItemTopPlayer> ownMemberItem_;
  bool isOutdated_ = false;
};

}  // namespace Morvik
