#pragma once

#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "ui/windows/TabItem.h"

namespace Morvik {

// The tabs of a window, which holds it in a Ref and calls Init when it starts.
class TabNavigator : public engine::Object {
 public:
  std::vector<Ref<TabItem>> tabs;
  std::string defaultTabID;
  // Raise it with an id to select that tab; listen to it to hear of the choice.
  engine::Event<const std::string&> OnSelect;

  // Wires the tabs and clicks the first one, whichever the default is.
  void Init(IUI* ui);
  // The default one after Init. A window that wants the tab chosen last writes it itself.
  const std::string& LastTab() const { return lastTab_; }
  void SetLastTab(const std::string& id) { lastTab_ = id; }

  static void Describe(engine::Type& type);

 private:
  std::string lastTab_;
};

}  // namespace Morvik
