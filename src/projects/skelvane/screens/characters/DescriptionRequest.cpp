/*
 * Packs a request for a description into untyped message parameters and unpacks it again, and
 * works out reading time and position. Values of different types are found by type, but the
 * strings only by their order, so sending and reading must agree on that order.
 */
#include "projects/skelvane/screens/characters/DescriptionRequest.h"

#include <string>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"

namespace Morvik {

float DescriptionRequest::ReadingTime(const std::string& text) {
  constexpr float charactersPerSecond = 18;
  // A text of 90 characters gives 90 / 18 = 5 seconds.
  return static_cast<float>(engine::Text::Length(text)) / charactersPerSecond;
}

DescriptionRequest DescriptionRequest::Read(const Params& parameters) {
  DescriptionRequest request{.kind = parameters.Get<UIItemType>(),
                             .anchor = parameters.Get<engine::Rectangle>(),
                             .seconds = parameters.Get<float>()};
  int32_t next = 0;
  // An ItemParameterView has no ability id, so its text is string 0 and its name string 1; for
  // other kinds the id is string 0 and both move up by one.
  if (request.kind != UIItemType::ItemParameterView) request.abilityId = parameters.Get<std::string>(next++);
  request.text = parameters.Get<std::string>(next++);
  request.name = parameters.Get<std::string>(next++);
  request.availability = parameters.Get<std::string>(next);
  return request;
}

void DescriptionRequest::Send() const {
  Params parameters;
  if (kind != UIItemType::ItemParameterView) parameters.Add(abilityId);
  parameters.Append({anchor.Get(), text, seconds, kind, name});
  // Added last, so leaving it out for other kinds doesn't shift the strings before it.
  if (kind == UIItemType::ItemAbilityMenu) parameters.Add(availability);
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowDescription, parameters);
}

engine::Vector3 DescriptionRequest::Place(const engine::Vector2& offset) const {
  // Without an anchor the offset is added to a default Vector3.
  return (anchor ? anchor->Position() : engine::Vector3()) +
         engine::Vector3::From(offset * BehaviourBase::UI()->K());
}

}  // namespace Morvik
