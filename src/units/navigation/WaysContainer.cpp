/*
 * Keeps a list of the level's ways and answers from it by number or at random. WhenStarted
 * subscribes to the scene service and fills the list, and Reaction has it filled again later.
 * FindAllWays empties it first, so a number may mean another way after each search.
 */
#include "units/navigation/WaysContainer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/Page.h"
#include "units/navigation/Way.h"

namespace Morvik {

void WaysContainer::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void WaysContainer::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ScenesManager, this);
  FindAllWays();
}

std::string WaysContainer::Description() { return "[WaysContainer] " + object->name; }

void WaysContainer::Reaction(Message message, const Params& parameters) {
  if (message == Message::LevelLoaded ||
      (message == Message::SetPage && parameters.Get<Page>() == Page::Battle))
    FindAllWays();
}

void WaysContainer::FindAllWays() {
  ways_.clear();
  for (engine::SceneObject* way : engine::Client::Current().scenes.FindTagged("Way")) {
    // A tagged object without a Way gets one here.
    ways_.push_back(ExtensionMethods::GetOrAdd<Way>(way));
  }
}

Way* WaysContainer::GetRandom() {
  // Whatever is drawn for an empty list, GetByIndex answers none.
  return GetByIndex(engine::Client::Current().random.Int(0, static_cast<int32_t>(ways_.size())));
}

Way* WaysContainer::GetByIndex(int32_t index) {
  return index >= 0 && index < std::ssize(ways_) ? ways_[index].Get() : nullptr;
}

ENGINE_TYPE(WaysContainer)

}  // namespace Morvik
