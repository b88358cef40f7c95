#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

class ItemTeamPlayerSkelvane;
class PlayerSkelvane;

// The lobby: a slot for each place of the match, which fills when a player or a bot joins. Its request has
// the sizes of the two teams.
class WindowConnectionSkelvane : public WindowSkelvane {
 public:
  std::string headerKey =
      "label_users_in_list";  // its text has gaps for those who have joined, and for the places
  Ref<engine::TextGraphic> header, online, ingame;
  Ref<engine::TextGraphic> timerText;   // seconds until the next bot; only the master knows them
  Ref<engine::SceneObject> timerPlace;  // optional; shown once they are known
  Ref<engine::Button> returnButton;
  Ref<engine::Rectangle> survivorsPlacer;  // also of the hunters beyond the second
  Ref<engine::Rectangle> killerPlace;
  int32_t maxServivoursCount = 4;
  int32_t maxKillersCount = 1;
  Ref<ItemTeamPlayerSkelvane> killerItem, killer2Item;  // made when they are missing
  Ref<UTView> viewMain;
  Ref<UTView> viewKiller1;  // the end of its Open plays Custom1 on `viewMain`

  void Reaction(Message message, const Params& parameters) override;
  void Close(float timeout = -1, const Params& parameters = {}) override;

  // The filled slots of each side.
  int32_t SurvivorsCount();
  int32_t KillersCount();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  using Slots = std::vector<Ref<ItemTeamPlayerSkelvane>>;

  void InitSlots();
  // These replace the slots that have gone with their players, and give those that are in use.
  Slots UpdateSurvivorItems(bool empty);
  Slots UpdateKillerItems(bool empty);
  void UpdateSlots(Slots& slots, int32_t count, bool empty);
  void UpdateSlot(Ref<ItemTeamPlayerSkelvane>& slot, engine::Transform* parent, bool empty);
  ItemTeamPlayerSkelvane* GetFreePlace(int32_t team);
  void OnConnected(PlayerSkelvane* player);
  void UpdateHeader(int32_t joined);
  Routine ShowOnlineCounts();
  void OnReturnClick();
  void ResetItems();

  Slots survivoursInformers_;
  Slots killerInformers_;  // from the third hunter on
  Routine onlineCounts_;
};

}  // namespace Morvik
