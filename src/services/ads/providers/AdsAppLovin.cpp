/*
 * Starts the advert network and holds back GDPRInited until it answers or five seconds have
 * passed. Init subscribes, starts the network and launches GiveUp; forceLoading_ is set while
 * neither end has been reached, and whichever comes first clears it and sends the message. Later,
 * Reaction passes on the player's consent and opens the debugger.
 */
#include "services/ads/providers/AdsAppLovin.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/outside/adverts/Adverts.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void AdsAppLovin::Init() {
  engine::Adverts& network = engine::Adverts::Current();
  network.initialised.RemoveAll(this);
  network.initialised.Add(this, &AdsAppLovin::OnInitialised);
  network.Initialise(sdkKey);

  // Can only turn the flag off: outside development builds it becomes false whatever was
  // configured.
  enableDebugger &= engine::Client::Current().Of<engine::Device>().isDevelopmentBuild;
  for (Morvik::StaticType sender : {StaticType::UI, StaticType::Input}) {
    // Both senders are dropped before either is added, so a repeated Init doesn't subscribe twice.
    // Input is needed for the debugger key alone.
    ExtensionsBase::RemoveSubscriber(sender, this);
    if (sender == StaticType::UI || enableDebugger) ExtensionsBase::AddSubscriber(sender, this);
  }
  forceLoading_.Stop();
  Start(GiveUp(), &forceLoading_);
}

void AdsAppLovin::OnInitialised(bool needsConsent) {
  // The placements are loaded here and not in Init, because the network must be initialised first.
  AdsBase::Init();
  if (auto* consent = needsConsent ? nullptr : privacy.GetData<DataBool>()) consent->Set(true);
  // After GiveUp has run, a late network still gets its placements loaded, but the message isn't
  // sent again.
  if (!forceLoading_) return;
  std::exchange(forceLoading_, {}).Stop();
  ExtensionsBase::Reaction(StaticType::UI, Message::GDPRInited);
}

Routine AdsAppLovin::GiveUp() {
  co_await Seconds(5);
  // Tells OnInitialised that the waiting is over.
  forceLoading_ = {};
  engine::Log::Error("ADS NOT INITIALIZED!!! FORCE LOADING WITHOUT ADS!");
  ExtensionsBase::Reaction(StaticType::UI, Message::GDPRInited);
}

void AdsAppLovin::Reaction(Message message, const Params& parameters) {
  if (message == Message::PrivatePolicyAgreed) engine::Adverts::Current().SetConsent(true);
  // The counter is raised last in the condition, so other keys and releases of F1 don't count.
  if (message == Message::Button && enableDebugger && parameters.Get<ButtonKey>() == ButtonKey::F1 &&
      parameters.Get<ButtonMode>() == ButtonMode::Down && ++countClicks_ > 4) {
    engine::Adverts::Current().ShowDebugger();
  }
}

void AdsAppLovin::Describe(engine::Type& type) {
  type.Field("sdkKey", &AdsAppLovin::sdkKey);
  type.Field("privacy", &AdsAppLovin::privacy);
  type.Field("enableDebugger", &AdsAppLovin::enableDebugger);
}
ENGINE_TYPE(AdsAppLovin)

}  // namespace Morvik
