#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

// Hosts the game's own items of the kind ItemContext: one for each CreateContext, until ClearContexts or
// EndGame. An item gets [IContextObject, IContextObjectBase, IContextMessage], each of which may be none.
class PanelContexts : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> itemsRoot;
  Ref<engine::Group> canvasGroup;  // for FadeOut

  void ClearItems();
  // Takes a second from full sight, and then destroys the panel.
  Routine FadeOut();

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

 private:
  void CreateContext(const Params& parameters);

  std::vector<Ref<IUIItem>> items_;
  std::string description_;
};

}  // namespace Morvik
