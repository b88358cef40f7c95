#pragma once

#include <vector>

#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class ItemSocialNetwork;

// Lists the game's pages in social networks. Rows are kept from one opening to the next.
class WindowSocialNetworks : public WindowSkelvane {
 public:
  Ref<engine::Rectangle> itemsPlacer;

  void UpdateData();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  void AnimateRows(UIAnimationEvent event);

  std::vector<Ref<ItemSocialNetwork>> items_;  // in the sorted order of the records
};

}  // namespace Morvik
