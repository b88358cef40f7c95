#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IShopEntity;
enum class ItemShopType : int32_t;
enum class WeaponSlot : int32_t;

// A slot for one entry of the shop: a place of the weapon stack, or a piece of equipment. A click makes it
// the active selection and asks SelectItem; it takes the entry of the answer, if the player owns that.
class ItemSelector : public ListItem, public SenderAndSubscriber {
 public:
  Ref<engine::Image> itemIcon;
  Ref<engine::TextGraphic> indexTitle;
  Ref<engine::TextGraphic> itemTitle;
  Ref<engine::SceneObject> lockElement;
  Ref<engine::Image> selectionBorder;
  ItemShopType itemType{};  // of the entries that it takes
  WeaponSlot slot{};
  int32_t slotID = -1;
  bool allowEmptyElements = false;
  bool isStacked = false;                  // it is the place `slotID` of the weapon stack
  Message message = Message::WeaponChase;  // for each entry that it takes: [id, kind, slot, slot number]

  // [slot number, kind, slot, allows empty elements, is stacked, shows its number]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemWindowSelectItem; }
  int32_t ID() override { return slotID; }
  void SetID(int32_t id) override { slotID = id; }

  void Reaction(Message heard, const Params& parameters) override;
  std::string Description() override { return "[Window Select Item] "; }

  virtual void OnClick();
  void AfterShow();
  void CloseWindow() { object->SetActive(false); }
  // Takes the entry of that id in place of the present one.
  void SetActiveElement(int32_t id);
  // A place of the stack is open when all before it are filled.
  void CheckSlots();
  IShopEntity* CurrentEntity() const { return current_; }
  bool IsActiveSelection() const { return isActiveSelection_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  int32_t HeldId() const;
  bool IsLocked() const;
  void OnAnswer(const Params& parameters);
  void OnItemChange(IShopEntity* entry);
  void SendChangingEvent(IShopEntity* entry);
  void FollowStack();
  void ShowEntry();
  void ShowLock();
  void SetActiveSelection(bool active);

  Ref<engine::Button> button_;
  std::optional<std::vector<Ref<IShopEntity>>> entities_;  // of its kind; none before its start
  Ref<IShopEntity> current_;
  bool isActiveSelection_ = false;
};

}  // namespace Morvik
