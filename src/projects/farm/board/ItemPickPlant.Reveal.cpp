/*
 * Plays how a found part arrives on a card that Initialize has drawn as it was before the find.
 * Reveal is a coroutine: it raises the marker, waits, sends it to the quarter or cell of that
 * part, waits again, then recolours and reports the find. The helpers start tweens and set their
 * ease and delay, so the waits in Reveal have to match those times.
 */
#include "projects/farm/board/ItemPickPlant.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plants/FoundPart.h"

namespace Morvik {

namespace {

// More than a whole turn, to either side.
engine::Vector3 Spin() {
  // A roll of 200 gives 560 or -560 degrees, which is why the rotations use FastBeyond360.
  return {0, 0,
          static_cast<float>(ExtensionMethods::GetNegative_50x50(360 + ExtensionMethods::GetRnd(1000)))};
}

float Aside() {
  // A roll of 50 gives 150 or -150; the base of 100 keeps a broken quarter from staying near the
  // centre.
  return static_cast<float>(ExtensionMethods::GetNegative_50x50(100 + ExtensionMethods::GetRnd(200)));
}

void PlayWith(int32_t tween, Ease ease, float delay = 0) {
  BehaviourBase::TweenEngine()->SetEase(tween, ease);
  BehaviourBase::TweenEngine()->SetDelay(tween, delay);
}

void Recolor(engine::Image* image, const engine::Color& color, float seconds, Ease ease) {
  const int32_t fade = BehaviourBase::TweenEngine()->To(
      image, [image] { return image->color; }, [image](const engine::Color& now) { image->color = now; },
      color, seconds);
  PlayWith(fade, ease);
}

}  // namespace

// The plant has the part already; this only shows how it comes.
Routine ItemPickPlant::Reveal(Ref<FoundPart> found) {
  const PlantProgress before = PlantProgress::Before(dataPlant_, *found);
  const engine::Color levelColor = dataPlants_->Reference()->plantLevelsColors.at(before.level + 1);
  RaiseMarker();
  co_await Seconds(0.3f);

  // On a locked plant the part's number picks a quarter, on an unlocked one a cell. The cells
  // exist by now, because Initialize draws the earlier state before it starts this.
  const Ref<engine::Rectangle> target =
      before.IsLocked() ? Locks().at(found->part) : parts_.at(found->part).Get();
  PlayWith(TweenEngine()->AnimLocalMove(duplicateNotifier->transform, target->LocalPosition(), 0.3f, false),
           Ease::InCubic);
  if (before.IsLocked()) BreakLock(target);
  co_await Seconds(0.3f);
  if (before.IsLocked()) {
    allLocksBgr->object->SetActive(false);
  } else {
    Recolor(target->object->Get<engine::Image>(), levelColor, 0.5f, Ease::Linear);
  }
  Recolor(duplicateNotifier, engine::Color::White().WithAlpha(0), 0.1f, Ease::OutSine);

  // Sent only now, 0.6 seconds after the start, when the marker has landed.
  ExtensionsBase::Reaction(StaticType::UI, Message::PartFound, {dataPlant_.Get(), found->duplicate});
  // Read afresh: unlike the earlier state, this one counts the new part.
  const PlantProgress now = PlantProgress::Of(dataPlant_);
  if (now.IsCompleted())
    Recolor(border, dataPlants_->Reference()->plantLevelsColorsBorder.at(now.level), 0.5f, Ease::Linear);
  DrawCounts(now);
}

void ItemPickPlant::RaiseMarker() {
  engine::Transform* marker = duplicateNotifier->transform;
  duplicateNotifier->object->SetActive(true);
  PlayWith(TweenEngine()->AnimLocalMove(marker, {0, 250, 0}, 0.3f, false), Ease::OutCubic);
  // The turn lasts 0.6 seconds, through the rise of 0.3 and the flight of 0.3 that Reveal starts
  // next.
  PlayWith(TweenEngine()->AnimLocalRotate(marker, Spin(), 0.6f, RotateMode::FastBeyond360), Ease::OutCubic);
  Recolor(duplicateNotifier, engine::Color::White(), 0.1f, Ease::Linear);
}

// After the marker has reached it, the quarter flies off.
void ItemPickPlant::BreakLock(engine::Rectangle* lock) {
  // The delay equals the marker's flight, which Reveal starts in the same step. Turn and move end
  // at 0.5 seconds, as does the fade, so the quarter vanishes just as it stops.
  PlayWith(TweenEngine()->AnimLocalRotate(lock, Spin(), 0.2f, RotateMode::FastBeyond360), Ease::Linear, 0.3f);
  PlayWith(TweenEngine()->AnimLocalMove(lock, {Aside(), Aside(), 0}, 0.2f, false), Ease::OutSine, 0.3f);
  engine::Group* group = lock->object->Get<engine::Group>();
  const int32_t fade = TweenEngine()->To(
      group, [group] { return group->alpha; }, [group](float now) { group->alpha = now; }, 0.f, 0.1f);
  PlayWith(fade, Ease::Linear, 0.4f);
}

}  // namespace Morvik
