/*
 * Pays rewards and shows resources flying as coins into their counters. Counters are announced
 * with RegisterResourceElements; AnimateResources then sends the rewards of a rank through Grant,
 * which starts Animate, or pays at once where nothing can be shown. Animate throws the coins, and
 * the landing of the last one pays. unpaid_ holds a reward from Grant until Pay takes it out, so
 * landing, pausing and hiding can all call Pay, and a reward is still paid once at the most.
 */
#include "screens/pieces/PanelAddResources.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/ranks/ReferenceRank.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/ITweenAnimation.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

int32_t WholeValueOf(ReferenceGetter& getter) {
  const DataLong* record = getter.GetData<DataLong>();
  return record ? static_cast<int32_t>(record->Value()) : 0;
}

float RandomSigned(int32_t limit) { return static_cast<float>(ExtensionMethods::GetRandom(limit, true)); }

}  // namespace

void PanelAddResources::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this);
}

void PanelAddResources::WhenDisabled() {
  StopAllRoutines();
  // The stopped routines won't reach their own decrement, so the count starts over here; otherwise
  // later flights would wait too long.
  animating_ = 0;
  for (engine::Image* coin : std::exchange(images_, {})) {
    if (coin) engine::Scenes::Destroy(coin->object);
  }
  PayAll();
}

void PanelAddResources::WhenPaused(bool paused) {
  // The coins fly on; their later call of Pay finds no entry.
  if (paused) PayAll();
}

void PanelAddResources::Reaction(Message message, const Params& parameters) {
  if (message == Message::RegisterResourceElements) {
    Register(parameters.Get<DataResource>(),
             {parameters.Get<engine::TextGraphic>(), parameters.Get<engine::Image>()});
  } else if (message == Message::AnimateResources) {
    const ReferenceRank* rank = parameters.Get<ReferenceRank>();
    if (!rank || !rank->rewards) return;
    for (ReferenceRewardUniversal* reward : rank->rewards->items) Grant(reward);
  }
}

void PanelAddResources::Register(DataResource* resource, const ResourceElements& elements) {
  if (!resource) return;
  // A new registration replaces the earlier one, so a resource has one counter and CounterOf can
  // stop at the first match.
  std::erase_if(counters_, [&](const Counter& counter) { return counter.resource.Get() == resource; });
  counters_.push_back({resource, elements});
  engine::Log::Info(engine::Text::Format("registered for {0}", resource->Reference()->Id()));
}

engine::Image* PanelAddResources::CounterOf(DataResource* resource) const {
  for (const Counter& counter : counters_) {
    if (counter.resource.Get() == resource) return counter.elements.Image();
  }
  return nullptr;
}

void PanelAddResources::Grant(IPrice* reward) {
  const int32_t flight = flights_++;
  // Noted before any wait, so that a pause or a hidden panel during the flight still pays it.
  unpaid_[flight] = reward;
  ReferenceName* resource = reward->ReferenceResource();
  if (resource && resource->Type() == ReferenceType::Resources) {
    engine::Image* counter = CounterOf(GetData<DataResource>(ReferenceType::Resources, resource->Id()));
    if (!counter) {
      engine::Log::Info(engine::Text::Format("not found res {0}", resource->Id()));
    } else if (IsOn()) {
      Start(Animate(flight, reward, counter));
      return;
    }
  }
  // Reached by rewards that are no resource, have no counter, or come while the panel is off.
  Pay(flight);
}

Routine PanelAddResources::Animate(int32_t flight, Ref<IPrice> reward, Link<engine::Image> counter) {
  co_await Seconds(0.1f);
  while (UI()->CurrentPage() != Page::Main) co_await Seconds(1);
  if (!counter || !counter->object->IsActive()) {  // its coins would fly to nowhere
    Pay(flight);
    co_return;
  }

  // Flights that overlap are spread out: with a delay of 2 the first waits 1 s, and a second
  // beside it (4 + 2) / 2 = 3 s. It is used before and after the particles start and reads
  // animating_ afresh, so a flight that began in between lengthens the second pause.
  const auto pause = [this] { return static_cast<float>(4 * (animating_ - 1) + WholeValueOf(delay)) / 2; };
  // Must come before the first pause, which subtracts this flight from the count.
  animating_++;
  co_await Seconds(pause());
  if (part) part->Play();
  co_await Seconds(pause());

  const int32_t count = WholeValueOf(sprites);
  // The link empties when the coin is destroyed, which the wait at the end relies on.
  Link<engine::Image> last;
  for (int32_t index = 0; index < count && counter && coinTemplate; index++) {
    last = SpawnCoin(reward, index);
    // The configured time is divided by the number of coins: 2 s for 10 coins gives each landing
    // 0.2 s.
    const int32_t landing =
        Throw(last->transform, counter, static_cast<float>(WholeValueOf(time)) / static_cast<float>(count));
    // The coin thrown last pays, whether or not the others have landed; their burst times are
    // random.
    TweenEngine()->OnComplete(landing, {this, [this, flight, coin = last, pays = index == count - 1] {
                                          if (coin) engine::Scenes::Destroy(coin->object);
                                          if (pays) Pay(flight);
                                        }});
    co_await Seconds(0.02f + ExtensionMethods::GetRandomF(0.02f));
  }

  // The last coin may never land: it goes with a counter that is destroyed.
  while (last) co_await NextFrame();
  animating_--;
  // Pays where no coin did: with a count of 0, without a template, or when the counter went away.
  // After a normal landing it finds no entry.
  Pay(flight);
}

engine::Image* PanelAddResources::SpawnCoin(IPrice* reward, int32_t index) {
  ReferenceName* resource = reward->ReferenceResource();
  engine::Image* coin = engine::Instantiate(coinTemplate, transform);
  coin->object->name = engine::Text::Format("{0} {1}", resource->Id(), index);
  coin->object->SetActive(true);
  ExtensionMethods::SafeSetSprite(coin,
                                  ResourcesLoader()->Load<engine::Sprite>(resource->Icon() + "_noBorder"));
  coin->color = engine::Color::White();
  auto* rectangle = As<engine::Rectangle>(coin->transform);
  rectangle->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rectangle->SetAnchoredPosition({0, 0});
  rectangle->SetLocalEulerAngles({0, 0, RandomSigned(180)});
  // Coins that were destroyed leave empty links; dropping them keeps the list to those that
  // WhenDisabled must still destroy.
  std::erase_if(images_, [](const Link<engine::Image>& image) { return !image; });
  images_.emplace_back(coin);
  return coin;
}

int32_t PanelAddResources::Throw(engine::Transform* coin, engine::Image* counter, float landingTime) {
  ITweenAnimation* tweens = TweenEngine();
  const float extra = ExtensionMethods::GetRandomF(0.4f);
  const float burstTime = 1.5f + extra;
  tweens->SetEase(tweens->AnimScale(coin, {0.7f + extra, 0.7f + extra, 1}, burstTime), Ease::OutBack);
  tweens->SetEase(tweens->AnimRotate(coin, {0, 0, RandomSigned(720)}, burstTime * 2 / 3, RotateMode::Fast),
                  Ease::OutSine);
  const engine::Vector3 away{RandomSigned(100), RandomSigned(100), 0};
  const int32_t burst = tweens->AnimLocalMove(coin, coin->LocalPosition() + away, burstTime, false);
  tweens->SetEase(burst, Ease::OutSine);
  tweens->OnComplete(burst, {coin, [coin, target = Link<engine::Image>(counter)] {
                               if (!target) return engine::Scenes::Destroy(coin->object);
                               coin->SetParent(target->transform);
                             }});

  const engine::Vector3 place{static_cast<float>(50 + ExtensionMethods::GetRandom(50)), 0, 0};
  const int32_t landing = tweens->AnimLocalMove(coin, place, landingTime, false);
  tweens->SetEase(landing, Ease::OutSine);
  const int32_t shrinking = tweens->AnimScale(coin, {0.4f, 0.4f, 1}, landingTime);
  const int32_t spinning =
      tweens->AnimRotate(coin, {0, 0, RandomSigned(1800)}, landingTime, RotateMode::Fast);
  // The landing place is local to the counter, so these wait until 0.02 s after the burst, when
  // the coin has changed its parent.
  for (int32_t tween : {landing, shrinking, spinning}) tweens->SetDelay(tween, burstTime + 0.02f);
  return landing;
}

void PanelAddResources::Pay(int32_t flight) {
  // Taken out before it is paid, so that a further call during the payment finds nothing. The
  // entry goes even without a payer, which lets the loop in PayAll end.
  const auto entry = unpaid_.extract(flight);
  if (entry && Payer()) entry.mapped()->Pay(Payer(), {}, 1);
}

void PanelAddResources::PayAll() {
  while (!unpaid_.empty()) Pay(unpaid_.begin()->first);
}

void PanelAddResources::Describe(engine::Type& type) {
  type.Field("coinTemplate", &PanelAddResources::coinTemplate);
  type.Field("part", &PanelAddResources::part);
  type.Field("delay", &PanelAddResources::delay);
  type.Field("time", &PanelAddResources::time);
  type.Field("sprites", &PanelAddResources::sprites);
}
ENGINE_TYPE(PanelAddResources)

}  // namespace Morvik
