/*
 * Keeps the current and the last page, the open panel and the part of the UI that is instantiated,
 * and changes them as messages come in through Reaction. Short messages go through SwitchTo, which
 * only notes the page and announces SetPage; RequestPage also sets the cursor and may swap the
 * part. The mode decides whether parts change with a request or with LevelLoaded. Instantiate
 * holds one part at a time, while the common part is created beside it. Each frame handles the
 * escape sound and the trail.
 */
#include "ui/pages/UIMain.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/pools/Instantiator.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "ui/pages/CanvasMonoHelper.h"
#include "ui/pages/IUI.h"
#include "ui/pages/PageCheck.h"
#include "ui/pages/UTResolutionParams.h"
#include "world/flow/IGameStateHandler.h"
#include "world/input/ICursorController.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

bool IsDebugBuild() {
  const auto& device = engine::Client::Current().Of<engine::Device>();
  return device.isEditor || device.isDevelopmentBuild;
}

// Without a scenes manager this counts as not in battle.
bool IsInBattle() {
  auto* scenes = OptionalServices::ScenesManager();
  return scenes && scenes->InBattle();
}

}  // namespace

// MoveTrail divides by this, so a missing canvas gives 1 and leaves positions as they are.
float UIMain::K() { return canvas ? canvas->ScaleFactor() : 1; }

engine::Vector2 UIMain::ReferencedResolution() const {
  return monoHelper ? monoHelper->ReferenceResolution() : engine::Vector2{1080, 1920};
}

void UIMain::WhenCreated() {
  IStatic* registered = OptionalServices::UI();
  // A second UI destroys the whole tree it stands in and skips the base call, so the registered
  // one stays.
  if (registered && registered != this) return engine::Scenes::Destroy(transform->Root()->object);
  StaticBehaviour::WhenCreated();
}

void UIMain::WhenStarted() {
  // ResolutionParameters() gives null until this has run.
  resParam_ = New<UTResolutionParams>(engine::Client::Current().Of<engine::Screen>().Size(),
                                      ReferencedResolution(), object->Get<engine::Canvas>());
  ExtensionsBase::AddSubscriber(StaticType::ScenesManager, this);
  // A page that was asked for even earlier has brought its part already.
  if (!instantiator_)
    Instantiate(!pathToLoading.empty() ? pathToLoading : IsInBattle() ? pathToBattle : pathToBase);
  MakeTrail();
}

void UIMain::EachFrame() {
  const bool escape = engine::Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape);
  if (escape) ExtensionMethods::SafePlay(soundEscClick, {});
  if (trail_) MoveTrail();
}

// Pages

void UIMain::Reaction(Message message, const Params& parameters) {
  Event(message, parameters);
  switch (message) {
    case Message::RequestPage:
      return RequestPage(parameters);
    case Message::ProfileLoaded:
      // Only a debug build with a loading part starts this check.
      if (IsDebugBuild() && !pathToLoading.empty()) Start(PageCheck::OfStart(pathToLoading, pathToBase));
      return;
    case Message::SignIn:
      return SwitchTo(Page::Base);
    case Message::ToShop:
      return SwitchTo(Page::Shop);
    case Message::ToGameMode:
      return SwitchTo(Page::GameMode);
    case Message::ToSettings:
      return SwitchTo(Page::Settings);
    case Message::ToEquipment:
      return SwitchTo(Page::Equipment);
    case Message::ExitMenu:
      return SwitchTo(Page::ExitMenu);
    case Message::ExitMenuReturn:
      return SwitchTo(Page::Battle);
    case Message::ApplyWindowCancel:
      // A press takes its time: the question may be gone by now, and the last page be any.
      if (auto* state = OptionalServices::GameStateHandler();
          state && state->CurrentPage() != Page::ApplyExit)
        return;
      // Usually the window closes to the page from which it was opened: from ExitMenu back to
      // ExitMenu.
      if (PageToReturnTo() != Page::ApplyExit) return SwitchTo(PageToReturnTo());
      // A double click, or a cancel key that found no way back, has made the page its own last one.
      [[fallthrough]];
    case Message::OptionCancel:
    case Message::OptionOk:
      // In battle this leads to ExitMenu whatever the last page was; elsewhere only if ExitMenu
      // was the last page, else to Base.
      return SwitchTo(PageToReturnTo() == Page::ExitMenu || IsInBattle() ? Page::ExitMenu : Page::Base);
    case Message::ApplyExitWindow:
      // The text and the page go out before the switch, so listeners have them when SetPage opens
      // the window.
      Event(Message::ApplyExitWindowData, {parameters.Get<std::string>(), parameters.Get<Page>()});
      return SwitchTo(Page::ApplyExit, {Page::ApplyExit, Value(parameters)});
    case Message::LevelLoaded: {
      if (mode != UIInstantiateMode::SceneLoading) return;
      const Page page = parameters.Get<bool>() ? Page::Battle : Page::Base;
      // The part is created before SetPage is announced; RequestPage does it the other way round.
      Instantiate(page == Page::Battle ? pathToBattle : pathToBase);
      return SwitchTo(page, {page, Value(parameters)});
    }
    case Message::ShowPanel:
      // A new panel also ends a warning, since CurrentPanel() would otherwise go on reporting
      // Warning.
      currentPanel_ = parameters.Get<PanelType>();
      hasWarning_ = false;
      return;
    case Message::Warning:
    case Message::ShowWarning:
    case Message::NoResource:
      // The panel below is kept: once the warning closes, CurrentPanel() reports it again.
      hasWarning_ = true;
      return;
    case Message::PanelHidden:
    case Message::ClosePanel:
      // Either may close while the other is open: a panel fades out below the warning that it has raised, and
      // a warning fades out over the panel to which its answer leads.
      if (parameters.Get<PanelType>() == PanelType::Warning) {
        hasWarning_ = false;
      } else {
        currentPanel_ = PanelType::None;
      }
      return;
    case Message::SetPage:
      currentPanel_ = PanelType::None;
      hasWarning_ = false;
      return;
    default:
      return;
  }
}

void UIMain::SwitchTo(Page page) { SwitchTo(page, {page}); }

void UIMain::SwitchTo(Page page, const Params& announcement) {
  // From Base to Shop, the last page becomes Base. A second switch to Shop makes Shop its own last
  // page, which is the case that ApplyWindowCancel has to handle.
  lastPage_ = std::exchange(currentPage_, page);
  Event(Message::SetPage, announcement);
}

void UIMain::RequestPage(const Params& parameters) {
  // The local keeps the page that was left for SendFromQueue, even if another switch during the
  // SetPage below changes lastPage_.
  const Page left = lastPage_ = std::exchange(currentPage_, parameters.Get<Page>());
  if (IsDebugBuild()) {
    const std::string name = ExtensionMethods::Color(engine::ToText(currentPage_), "magenta");
    engine::Log::Info(engine::Text::Format("Request page [{0}]", name), this);
    // The window of a level's loading is in the common part, which only comes after the first level.
    const bool isTooEarly = currentPage_ == Page::Loading && !isCommonInstantiated_;
    if (object->IsActive() && !isTooEarly) Start(PageCheck::OfRequest(currentPage_, pathToBase));
  }
  if (auto* cursor = OptionalServices::CursorController()) {
    // The cursor is off only on the Battle page. SwitchTo doesn't touch it.
    cursor->EnableCursor(currentPage_ != Page::Battle);
  }
  Event(Message::SetPage, parameters);

  // In the other modes the method ends here, so the queue below isn't sent either.
  if (mode != UIInstantiateMode::PageChanging) return;
  if (currentPage_ == Page::Battle) Instantiate(pathToBattle);
  // Without a path for loading, the present part stays during the loading screen.
  if (currentPage_ == Page::LoadingScreen && !pathToLoading.empty()) Instantiate(pathToLoading);
  if (currentPage_ == Page::Base) {
    Instantiate(pathToBase);
    // The flag is set by the test itself, so the common part is created once. Its instantiator
    // isn't stored in instantiator_, so the DestroyAll of a later swap doesn't reach it.
    if (!std::exchange(isCommonInstantiated_, true)) Instantiator::Create(object, pathToCommon);
  }
  if (currentPage_ == Page::Base || currentPage_ == Page::Main) {
    if (auto* queue = OptionalServices::EventsQueue()) queue->SendFromQueue(left);
  }
}

Page UIMain::PageToReturnTo() {
  auto* state = OptionalServices::GameStateHandler();
  // The state handler's last page goes before the own one, which serves only when there is no
  // handler.
  return state ? state->LastPage() : lastPage_;
}

void UIMain::Instantiate(const std::string& path) {
  if (IsDebugBuild()) engine::Log::Info(object->name + " Instantiate: " + path, this);
  // A repeated request for the same part keeps its windows and their state. Going from Base to
  // Shop and back to Base, for example, creates nothing anew.
  if (path == currentPath_) return;
  currentPath_ = path;
  // The old part goes before the new one is made, so the two never stand side by side.
  if (instantiator_) instantiator_->DestroyAll();
  instantiator_ = Instantiator::Create(object, path);
  instantiator_->AddSubscriber(this);
}

// The trail

void UIMain::MakeTrail() {
  // An effect number of -1 means no trail; trail_ then stays null and EachFrame skips MoveTrail.
  if (trailEffect == -1 || !OptionalServices::Effects()) return;
  trail_ = Effects()->Play(trailEffect, Root()->Position(), engine::Quaternion::Identity());
  if (!trail_) return;
  trail_->SetParent(Root());
  // Set after the parent, because a local scale is relative to it.
  trail_->SetLocalScale(engine::Vector3::One());
  // Hidden until MoveTrail finds a touch.
  trail_->object->SetActive(false);
}

void UIMain::MoveTrail() {
  const auto& touches = engine::Client::Current().Of<engine::Input>().Touches();
  trail_->object->SetActive(!touches.empty());
  if (touches.empty()) return;
  if (auto* rectangle = As<engine::Rectangle>(trail_.Get())) {
    // Touches are in pixels, the anchored position in canvas units: at a scale factor of 2, a
    // touch at x = 300 puts the trail at 150. Only the first touch is followed.
    rectangle->SetAnchoredPosition(touches.front().position / K());
  } else {
    trail_->SetPosition(engine::Vector3::From(touches.front().position));
  }
}

void UIMain::Describe(engine::Type& type) {
  type.Field("mode", &UIMain::mode);
  type.Field("pathToLoading", &UIMain::pathToLoading);
  type.Field("pathToBase", &UIMain::pathToBase);
  type.Field("pathToBattle", &UIMain::pathToBattle);
  type.Field("pathToCommon", &UIMain::pathToCommon);
  type.Field("canvas", &UIMain::canvas);
  type.Field("monoHelper", &UIMain::monoHelper);
  type.Field("root", &UIMain::root);
  type.Field("trailEffect", &UIMain::trailEffect);
  type.Field("soundEscClick", &UIMain::soundEscClick);
}
ENGINE_TYPE(UIMain)

}  // namespace Morvik
