/*
 * Plays the effects that cover the whole battle panel: darkness around a spot, coloured borders,
 * the closing veil, waves of distortion and crawling spiders. Reaction passes the messages it
 * doesn't handle itself to ReactWithEffect, which picks the effect. The darkness shares the Darken
 * image with OnViewAnimationComplete, which restores its scale and place once the effect has
 * faded. Effects that run over time are kept in shorePlay_ and drugTween_, so that a new one can
 * stop its forerunner.
 */
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"

#include <algorithm>

#include "combat/impacts/IBuffInfo.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/tweens/Ease.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilityPassiveSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilitySkelvane.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/hud/UIScreenEffect.h"
#include "ui/lists/IUIItem.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

// The body crawls along the x axis of this part, so turning the part sets the direction of the
// run.
void TurnAtRandom(engine::Transform* turningPart) {
  turningPart->SetLocalEulerAngles({0, 0, static_cast<float>(ExtensionMethods::GetRnd(30, true))});
}

// The target is in the space of the body's parent. The returned number lets the caller add a delay
// or callbacks to the run.
int32_t CrawlTo(engine::Transform* body, const engine::Vector3& target, float time) {
  const int32_t run = BehaviourBase::TweenEngine()->AnimLocalMove(body, target, time, false);
  BehaviourBase::TweenEngine()->SetEase(run, Ease::Linear);
  return run;
}

}  // namespace

void PanelBattleSkelvane::ReactWithEffect(Message message, const Params& parameters) {
  switch (message) {
    case Message::FullScreenEffect:
    case Message::FullScreenEffectOff: {
      // The payload names the effect; for a kind other than these two nothing happens.
      const auto effect = parameters.Get<UIScreenEffect>();
      const bool show = message == Message::FullScreenEffect;
      if (effect == UIScreenEffect::DarkAround) DarkAroundEffect(show, parameters);
      if (effect == UIScreenEffect::ColoredBorder) ColoredBorderEffect(show, parameters);
      return;
    }
    case Message::FocusDarken:
      return FocusDarken(parameters.Get<IInteractive>(), parameters.Get<engine::Color>());
    case Message::AbilityBegin:
      if (parameters.Get<std::string>() == LogicId::concentration) FocusOnCurrentObject();
      return;
    case Message::AbilityEnd:
      // The counterpart of the message that FocusOnCurrentObject sends when the ability begins.
      if (parameters.Get<std::string>() == LogicId::concentration)
        ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffectOff, {UIScreenEffect::DarkAround});
      return;
    case Message::MiniGameTeleport:
      return view->PlayAnimation(parameters.Get<bool>() ? UIAnimationEvent::Custom2
                                                        : UIAnimationEvent::Custom3);
    case Message::DrugEffect:
      return DrugEffect(parameters.Get<bool>());
    case Message::SpiderEffect:
      return ReleaseSpiders();
    case Message::EndGameAnimation:
      // The veil starts transparent, since FadeVeilIn raises the alpha from where it stands. An
      // earlier fade is stopped first, or both would add to the same alpha.
      endShoreImage->color = parameters.Get<engine::Color>().WithAlpha(0);
      shorePlay_.Stop();
      if (object->IsActive()) Start(FadeVeilIn(parameters.Get<float>()), &shorePlay_);
      return;
    default:
      return;
  }
}

// Darkness and borders

void PanelBattleSkelvane::DarkAroundEffect(bool show, const Params& parameters) {
  if (show) {
    auto* spot = As<engine::Rectangle>(Darken->transform);
    // A zero scale means that none was sent, and the present one stays. FocusOnCurrentObject
    // relies on this.
    if (const auto scale = parameters.Get<engine::Vector3>(); scale != engine::Vector3{})
      spot->SetLocalScale(scale);
    // The spot goes to the end of its siblings while it is shown; OnViewAnimationComplete puts it
    // back in first place.
    spot->SetSiblingIndex(spot->Parent()->ChildCount());
    Darken->color = parameters.Get<engine::Color>();
    const auto position = parameters.Get<engine::Vector2>();
    // A zero position stands for none as well and means the middle: {500, 250} in a panel of 1000
    // by 500.
    spot->SetAnchoredPosition(position == engine::Vector2{} ? rectTransform->Size() * 0.5f : position);
  }
  UTExtensions::SafeAnimate({viewFaces, view}, show ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
}

void PanelBattleSkelvane::ColoredBorderEffect(bool show, const Params& parameters) {
  if (!show) return viewEffect->PlayAnimation(UIAnimationEvent::Close);
  for (engine::Image* part : effectParts)
    ExtensionMethods::SafeSetColor(part, parameters.Get<engine::Color>());
  UTAnimation* fade = viewEffect->GetSet(UIAnimationEvent::Open);
  // A time of 0, or none, leaves the animation's own time as it is.
  if (const auto time = parameters.Get<float>(); fade && time != 0) fade->SetTimeForItem(0, time);
  viewEffect->PlayAnimation(UIAnimationEvent::Open);
}

engine::Vector2 PanelBattleSkelvane::SpotOver(IInteractive* target) {
  const engine::Vector2 seen = ExtensionMethods::From3DToUI(target->Point()->Position(), MainCamera());
  // The width is stretched by 100: in a panel of 1900 by 1000, a target seen at {0.5, 0.5} gives
  // {1000, 500}.
  return {seen.x * (rectTransform->Width() + 100), seen.y * rectTransform->Height()};
}

void PanelBattleSkelvane::FocusDarken(IInteractive* target, const engine::Color& color) {
  if (!target) return;
  // With alpha 0 nothing shows at once; the rest is left to the Custom1 animation.
  Darken->color = color.WithAlpha(0);
  As<engine::Rectangle>(Darken->transform)->SetAnchoredPosition(SpotOver(target));
  view->PlayAnimation(UIAnimationEvent::Custom1);
}

void PanelBattleSkelvane::FocusOnCurrentObject() {
  IUnitController* unit = LocalUnit::Current();
  IInteractive* target = unit && unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  if (!target) return;
  // The message below carries no scale, so this wider one holds until the darkness has gone and
  // OnViewAnimationComplete sets it back.
  if (target->ManagedByWindow()) Darken->transform->SetLocalScale({14, 14, 1});
  const engine::Vector2 spot = SpotOver(target) + engine::Vector2{0, 50};
  ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffect, {UIScreenEffect::DarkAround, spot});
  // The camera gets the same spot as the darkness, 50 above the target, so both point to one
  // place.
  ExtensionsBase::Reaction(StaticType::UI, Message::CameraAnimation, {CameraAnimation::Concentration, spot});
}

Routine PanelBattleSkelvane::FadeVeilIn(float time) {
  while (endShoreImage->color.a < 0.999f) {
    // The wait comes first, so even a fade without a time takes one frame. With a time of 2, a
    // frame of 0.1 adds 0.05 to the alpha.
    co_await NextFrame();
    endShoreImage->color.a =
        time > 0 ? std::min(1.0f, endShoreImage->color.a + engine::Client::Current().clock.Delta() / time)
                 : 1;
  }
}

// Hallucinations

void PanelBattleSkelvane::DrugEffect(bool on) {
  // A fade-out that ran on would hide the new distortion at its end.
  if (drugTween_) TweenEngine()->Kill(*drugTween_);
  // The object must be on before the waves grow, while for the way back it stays on until they
  // have died down.
  if (on) drugEffect->object->SetActive(true);
  // The getter supplies the waves as they are now, so a switch in mid-fade goes on from there.
  // Between on and off, only the last component of the goal differs.
  drugTween_ = TweenEngine()->To(
      this, [this] { return drugEffect->OwnMaterial()->GetVector(engine::Material::waves); },
      [this](const engine::Vector4& waves) {
        drugEffect->OwnMaterial()->SetVector(engine::Material::waves, waves);
      },
      engine::Vector4{0.4f, 1, 5, on ? 0.99f : 0}, 3);
  if (!on) TweenEngine()->OnComplete(*drugTween_, {this, [this] { drugEffect->object->SetActive(false); }});
}

void PanelBattleSkelvane::ReleaseSpiders() {
  // The pool only grows, so the swarm comes once at most.
  const int32_t count =
      ExtensionMethods::GetRnd(2) == 0 && spiders_.size() == 1 ? 3 + ExtensionMethods::GetRnd(10) : 1;
  for (int32_t i = 0; i < count; i++) {
    // Spiders of earlier calls are used again before new ones are made: with one in the pool and a
    // count of 5, the first is reused and four are added.
    if (i == std::ssize(spiders_))
      spiders_.push_back(engine::Instantiate(spiderTemplate.Get(), spidersParent));
    RunSpider(spiders_[i]);
  }
}

// A spider consists of three levels: the root gives the starting point, its first child the
// direction, and that one's first child is the body that crawls.
void PanelBattleSkelvane::RunSpider(engine::SceneObject* spider) {
  spider->SetActive(true);
  engine::Transform* turningPart = spider->transform->Child(0);
  engine::Transform* body = turningPart->Child(0);
  spider->transform->SetLocalPosition({static_cast<float>(ExtensionMethods::GetRnd(1600) - 450), -800, 0});
  // The last run has left the body far from its parent's origin.
  body->SetLocalPosition({});
  TurnAtRandom(turningPart);
  // About half of them run straight through and vanish; the others stop on the way and go on in a
  // new direction.
  if (ExtensionMethods::GetRnd(2) == 0)
    return TweenEngine()->OnComplete(CrawlTo(body, {-1600, 0, 0}, 2),
                                     {spider, [spider] { spider->SetActive(false); }});
  const float time = 0.5f + ExtensionMethods::GetRndF(0.3f);
  const int32_t run = CrawlTo(body, {static_cast<float>(ExtensionMethods::GetRnd(400) - 900), 0, 0}, time);
  // The time of the first run is also the basis of the pause, so a spider that ran longer rests
  // longer.
  TweenEngine()->OnComplete(run, {spider, [this, spider, time] { TurnAndRunOn(spider, time); }});
}

void PanelBattleSkelvane::TurnAndRunOn(engine::SceneObject* spider, float pause) {
  engine::Transform* turningPart = spider->transform->Child(0);
  engine::Transform* body = turningPart->Child(0);
  // The body stays where it is while its parent turns.
  body->SetParent(spider->transform);
  TurnAtRandom(turningPart);
  // This must come before the next run, whose target is local: the body now moves along the turned
  // axis.
  body->SetParent(turningPart);
  const int32_t run = CrawlTo(body, body->LocalPosition() - engine::Vector3{1100, 0, 0}, 1);
  // After a first run of 0.6, the rest lasts from 0.9 to about 1.1.
  TweenEngine()->SetDelay(run, pause + 0.3f + ExtensionMethods::GetRndF(0.2f));
  // Until it sets off, the body looks the old way; without a rotation of its own it then faces
  // where its parent points.
  TweenEngine()->OnStart(run, {body, [body] { body->SetLocalEulerAngles({}); }});
  TweenEngine()->OnComplete(run, {spider, [spider] { spider->SetActive(false); }});
}

}  // namespace Morvik
