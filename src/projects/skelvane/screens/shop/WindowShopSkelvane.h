#pragma once

#include <string>
#include <vector>

#include "data/records/Data.h"
#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace Morvik {

class DataAction;
class ItemShopGiftSkelvane;
class ItemShopSkelvane;
class TabNavigator;

// An offer of the shop, and the side to which it belongs.
struct GetterBool {
  ReferenceGetter Data;
  bool isSurv = false;

  static void Describe(engine::Type& type);
};

// A place where the free gift may lie, and the marker that is lit while it can be taken there.
struct GiftPlace {
  Ref<engine::Rectangle> container;
  Ref<engine::SceneObject> warning;

  static void Describe(engine::Type& type);
};

// The shop: tabs, a list of offers, and one free gift, which stays the same until it is taken. A request of
// its page may name a resource or an offer, and so choose the tab.
class WindowShopSkelvane : public WindowSkelvane {
 public:
  Ref<TabNavigator> tabNavigator;
  std::string softTabId;                      // of the tab with the offers
  std::string unsoldResourceId, unsoldTabId;  // a resource that is only found, and the tab that says where
  std::vector<GetterBool> softActions;
  Ref<engine::Rectangle> softItemsPlace;
  std::vector<ReferenceGetter> giftActionDatas;
  ReferenceGetter stringsCurrentGiftId;     // keeps the id of the gift
  std::vector<GiftPlace> giftPlaces;        // one is drawn at each start
  std::vector<std::string> notifyShowTabs;  // the tabs on which `notifyPlace` is shown
  Ref<engine::Rectangle> notifyPlace;

  void Reaction(Message message, const Params& parameters) override;
  void UpdateData();
  // Creates the items of the offers, once.
  void UpdateSoftItems();
  // Selects the tab that has the offer, or that sells or explains the resource; else the default one.
  void TrySwitchPage(const std::string& resourceID);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  void UpdateGift();
  DataAction* ChooseGift();
  Routine WatchGift();
  void UpdateTabWarnings();
  void OnChangeTabPage(const std::string& id);
  void OnActionComplete(DataAction* action);
  void OnActionGiftComplete(DataAction* gift);

  Ref<engine::Rectangle> giftPlacer_;
  Ref<ItemShopGiftSkelvane> giftItem_;
  Link<DataAction> currentGift_;
  std::vector<Ref<ItemShopSkelvane>> softItems_;
  Routine giftUpdatePlay_;
};

}  // namespace Morvik
