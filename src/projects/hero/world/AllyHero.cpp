/*
 * Turns events into words that the UI shows. The hero's entry into the trigger and his death each
 * lead to an emotion, whose text is looked up; thanks go their own way and also remove the cage.
 * Both ways end in Speak.
 */
#include "projects/hero/world/AllyHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

// Subscribes to the UI's messages, which then arrive in Reaction.
void AllyHero::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void AllyHero::WhenTriggerEntered(engine::Collider* other) {
  if (other->object->tag == Tags::PLAYER_TAG) Feel(AllyEmotionTypeHero::PlayerApproaching);
}

void AllyHero::Reaction(Message message, const Params& parameters) {
  if (!object->IsActive()) return;
  if (message == Message::PlayerDie) Feel(AllyEmotionTypeHero::PlayerDeath);
  // The parameter is read after the kind of message is known, as other messages may carry
  // something else.
  if (message == Message::Say && parameters.Get<SayTextTypeHero>() == SayTextTypeHero::Thanks) Thank();
}

void AllyHero::Thank() {
  ExtensionMethods::SafeSetGOstate(cage, false);
  Speak(thanks);
}

void AllyHero::Feel(AllyEmotionTypeHero emotion) {
  // An emotion without an entry in words passes in silence.
  if (const std::string* text = words.find(emotion)) Speak(*text);
}

void AllyHero::Speak(const std::string& text) {
  constexpr float seconds = 2.5f;
  // Leaves before the clearing below, so an empty text doesn't wipe out what is still shown.
  if (text.empty()) return;
  // What was said last, here or by the sign before, may still hang in the way.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowEmotion, {true});
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowEmotion, {text, transform, seconds});
}

void AllyHero::Describe(engine::Type& type) {
  type.Field("type", &AllyHero::type);
  type.Field("words", &AllyHero::words);
  type.Field("thanks", &AllyHero::thanks);
  type.Field("cage", &AllyHero::cage);
}
ENGINE_TYPE(AllyHero)

}  // namespace Morvik
