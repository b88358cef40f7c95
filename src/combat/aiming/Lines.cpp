/*
 * Makes thin lines as scene objects of their own, and a red one for a WeaponUsed message that
 * brings a transform. One instance is noted per client and lends its material. Create is static,
 * so callers need no instance.
 */
#include "combat/aiming/Lines.h"

#include "core/messages/Message.h"
#include "core/pools/DestroyByTimer.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

namespace {

struct TheLines {
  Link<Lines> instance;
};

}  // namespace

Lines* Lines::Instance() { return engine::Client::Current().Of<TheLines>().instance; }

void Lines::WhenCreated() {
  // A later instance takes the place of an earlier one, and new lines then use its material.
  engine::Client::Current().Of<TheLines>().instance = this;
  object->KeepAcrossScenes();
}

engine::LineRenderer* Lines::Create(engine::Transform* parent, float distance,
                                    const engine::Color& startColor, const engine::Color& endColor,
                                    float time) {
  // The holder takes only its name from the parent and isn't attached to it.
  engine::SceneObject* holder = engine::SceneObject::Create("Line_" + parent->object->name);
  auto* line = holder->Add<engine::LineRenderer>();
  if (Lines* lines = Instance()) line->SetSharedMaterial(lines->lineMaterial);
  line->startWidth = 0.03f;
  line->endWidth = 0.01f;
  line->startColor = startColor;
  line->endColor = endColor;
  line->points = {parent->Position(), parent->Position() + parent->Forward() * distance};
  // Without the timer the caller has to end the line; the short form of Create passes -1 and so
  // relies on that.
  if (time > 0) holder->Add<DestroyByTimer>()->timer = time;
  return line;
}

std::string Lines::Description() { return object->name; }

void Lines::Reaction(Message message, const Params& parameters) {
  if (message != Message::WeaponUsed) return;
  if (auto* muzzle = parameters.Get<engine::Transform>())
    Create(muzzle, 100, engine::Color::Red(), engine::Color::Red(), 10);
}

void Lines::Describe(engine::Type& type) { type.Field("lineMaterial", &Lines::lineMaterial); }
ENGINE_TYPE(Lines)

}  // namespace Morvik
