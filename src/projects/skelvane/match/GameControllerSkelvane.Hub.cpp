// What the controller does besides the match: the hub's duties, friends, the camera and the developer keys.

#include "projects/skelvane/match/GameControllerSkelvane.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/ui/canvas/Group.h"
#include "online/backend/IServer.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/friends/FriendsActionType.h"
#include "online/leaderboards/Climbs.h"
#include "online/leaderboards/DataTop.h"
#include "projects/skelvane/camera/CameraSystemSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/UnpaidMatch.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

using engine::Key;
using engine::Vector3;

// The hub

void GameControllerSkelvane::OnHubOpened() {
  // Reaction calls this whenever the base page is set, not once per session, so each step here has
  // to bear being repeated. It also undoes the SetSendPeriodic(false) with which
  // ConnectionCoroutine goes into a match.
  Server()->SetSendPeriodic(true);
  RankSystem()->ShowNewRank();
  UnpaidMatch::Resume();
  // It notes each new day. The page may only have opened because he has closed a box.
  PlayFabRequestBase::Uncounted(this, [this] { rateUsHelper->Init(Payer(), nullptr); });
  versionHelper.Init();
  if (auto* tops = ExtensionsBase::GetDatas<DataTops>(ReferenceType::Tops)) Climbs::Announce(tops);
  OfferGift();
}

// Each check that fails leaves the gift unmarked, so the next opening of the hub simply tries
// again. Only a box that was really queued sets the Showed mark.
void GameControllerSkelvane::OfferGift() {
  // The first visits belong to the guide.
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main");
  // Without a guide record the gift isn't held back.
  if (guide && !guide->IsCompleted()) return;
  auto* gifts = rewardMessage.GetDatas<DataRewardMessages>();
  if (!gifts || !gifts->Contains(rewardMessage.ReferenceId())) return;  // nothing to give at the moment
  auto* gift = rewardMessage.GetData<DataRewardMessage>();
  // Got stands for the payment and Showed for an offer under way. Either one is enough to keep a
  // second box out of the queue.
  if (!gift || gift->Got() || gift->Showed()) return;
  MessageBoxParams* box = gift->Reference()->Message();
  // The handler goes on the first button, and front() on an empty list would be undefined.
  if (!box || box->buttons.empty()) return;
  // The box belongs to the catalogue, and may have been offered to another account in this run.
  box->buttons.front()->onClick.Remove(this, &GameControllerSkelvane::OnClickReward);
  // Remove and Add name the same object and method, so offering the gift again doesn't leave two
  // handlers behind one press.
  box->buttons.front()->onClick.Add(this, &GameControllerSkelvane::OnClickReward);
  EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, true,
                            {Page::Congratulation, Page::Base, box});
  // Marked when the box is queued rather than when it appears, since the base page may be set
  // again in between. NoteGift takes the mark back if the box closes without payment.
  gift->SetShowed(true);
}

// Reaction calls this for every page that is set, and before OnHubOpened, so a gift released here
// can be offered again within the same message.
void GameControllerSkelvane::NoteGift(bool isOpen) {
  // The exchange stores the new state and yields the old one, so only the change from open to
  // closed gets past this line. For the pages Base, Congratulation, Base, isOpen is false, true,
  // false: the first two calls return here and the third goes on.
  if (!std::exchange(isGiftOpen_, isOpen) || isOpen) return;
  auto* gift = rewardMessage.GetData<DataRewardMessage>();
  if (gift && !gift->Got()) gift->SetShowed(false);
}

// The gift is looked up afresh at the press, and a press after it was paid does nothing.
void GameControllerSkelvane::OnClickReward() {
  auto* gift = rewardMessage.GetData<DataRewardMessage>();
  if (gift && !gift->Got()) gift->Pay(Payer(), {});
}

// Friends

void GameControllerSkelvane::ProcessFriendsGroups(Message message, const Params& parameters) {
  // Reaction hands every message to this method before its own switch, so all but FriendsAction
  // have to pass without effect.
  if (message == Message::FriendsAction) ProcessFriendAction(parameters.Get<FriendsActionType>(), parameters);
}

void GameControllerSkelvane::ProcessFriendAction(FriendsActionType action, const Params& parameters) {
  switch (action) {
    case FriendsActionType::FriendAccept:
      if (IPlayer* player = parameters.Get<IPlayer>()) {
        // Friends are kept by id, so a repeated acceptance replaces the entry instead of adding
        // another.
        LocalPlayer()->Friends().set(player->Id(), player);
        LocalPlayer()->OnUpdate()(-1);
      }
      return;
    case FriendsActionType::FriendInviteRequest:
    case FriendsActionType::Alert:
    case FriendsActionType::GroupAccept:
      return engine::Log::Error("GameController ProcessFriendAction action - " + engine::ToText(action),
                                this);
    case FriendsActionType::GroupReject:
      return engine::Log::Error(
          "GameController ProcessProcessFriendAction action - " + engine::ToText(action), this);
    default:
      return;
  }
}

// The camera

// In the camera messages, true means "stop" for an animation and "start" for a point.
void GameControllerSkelvane::RelayToCamera(Message message, const Params& parameters) {
  // Gets the messages for which Reaction has no case of its own. The ability cases don't touch the
  // camera: they send a CameraAnimation message through the UI, to which this controller
  // subscribes, and that ends in the first case.
  switch (message) {
    case Message::CameraAnimation: {
      const auto animation = parameters.Get<CameraAnimation>();
      const bool stop = parameters.Get<bool>();
      // The matrix is switched on or off rather than started and stopped. As true means "stop",
      // the flag is inverted: true becomes SetMatrix(false).
      if (animation == CameraAnimation::Matrix) return cameraSystem->SetMatrix(!stop);
      // Only a stop reads the float; a start passes the whole parameter list on.
      if (stop) return cameraSystem->StopAnimation(animation, parameters.Get<float>());
      return cameraSystem->StartAnimation(animation, parameters);
    }
    case Message::CameraPointAnimation:
      if (!parameters.Get<bool>()) return cameraSystem->StopPointAnimation();
      return cameraSystem->StartPointAnimation(parameters.Get<engine::Transform>(),
                                               parameters.Get<Vector3>());
    case Message::AbilityBegin:
      // No bool goes with this message, which makes it a start. The messages of AbilityEnd add
      // true to stop.
      if (parameters.Get<std::string>() == "settings.sprint")
        UI()->Reaction(Message::CameraAnimation, {CameraAnimation::Sprint});
      return;
    case Message::AbilityEnd: {
      const std::string logic = parameters.Get<std::string>();
      if (logic == "settings.concentration")
        UI()->Reaction(Message::CameraAnimation, {CameraAnimation::Concentration, true});
      if (logic == "settings.sprint")
        UI()->Reaction(Message::CameraAnimation, {CameraAnimation::Sprint, true});
      return;
    }
    default:
      return;
  }
}

// It only records the turn: the rig keeps its heading, so that the controls keep theirs.
void GameControllerSkelvane::RotateCamera(float degree, float deltaTime, bool force) {
  // A rotateTime strictly between 0 and 0.9 counts as a turn under way and turns the call away:
  // 0.5 is refused, while 0 and 0.95 are accepted. With force, the new turn replaces the old one
  // at any point.
  if (!force && rotateTime > 0 && rotateTime < 0.9f) return;
  // Clockwise is the negative direction: 90 degrees are stored as -90.
  rotateDelta = rotateClockwise ? -degree : degree;
  rotateFrom = cameraSystem->transform->EulerAngles().y;
  rotateTime = 0;
  // A deltaTime of 0.5 gives a speed of 4. It must be above 0, or the speed becomes infinite.
  rotateSpeed = 2 / deltaTime;
}

// The developer keys

void GameControllerSkelvane::Cheats() {
  // This runs on each frame through EachFrame, so the plain flag is tested before the device is
  // looked up.
  if (!cheats) return;
  const auto& device = engine::Client::Current().Of<engine::Device>();
  // The editor passes on every platform, a build only on Windows.
  if (!device.isEditor && device.platform != engine::Platform::Windows) return;

  const auto& input = engine::Client::Current().Of<engine::Input>();
  // The camera's own transform, not that of the camera system, whose yaw RotateCamera reads.
  engine::Transform* rig = cameraSystem->camera->transform;
  // The tests don't exclude each other: several keys pressed in one frame all take effect.
  if (input.WasPressed(Key::Tab)) TestResult();
  if (input.WasPressed(Key::O)) UI()->Reaction(Message::RequestPage, {Page::RateUs});
  if (input.WasPressed(Key::I)) UI()->Reaction(Message::ShowWarning, {Page::WarningResource});
  if (input.WasPressed(Key::U)) UI()->Reaction(Message::RequestPage, {Page::PrivacyPolicy});
  if (input.WasPressed(Key::M)) {
    Data* map = ExtensionsBase::GetData<Data>(ReferenceType::Scenes, "scenes.battle.hospital");
    UI()->Reaction(Message::ShowPanel, {PanelType::Map, map});
  }
  if (input.WasPressed(Key::KeypadMultiply)) ToggleInterface();
  if (input.WasPressed(Key::KeypadMinus)) rig->SetLocalPosition(rig->LocalPosition() - Vector3::Forward());
  if (input.WasPressed(Key::KeypadPlus)) rig->SetLocalPosition(rig->LocalPosition() + Vector3::Forward());
}

// For screenshots.
void GameControllerSkelvane::ToggleInterface() {
  // The interface only becomes transparent; its pages stay open. Both directions also set the
  // camera to a fixed distance, which drops whatever the plus and minus keys have added.
  interfaceOn_ = !interfaceOn_;
  ExtensionMethods::GetOrAdd<engine::Group>(UI()->Root()->object)->alpha = interfaceOn_ ? 1 : 0;
  cameraSystem->camera->transform->SetLocalPosition(Vector3::Forward() * -14);
}

void GameControllerSkelvane::TestResult() {
  // The list holds references, so the players stay alive while the page request is put together.
  std::vector<Ref<IPlayer>> players;
  for (int32_t i = 0; i < 5; i++) players.emplace_back(TestPlayer(i));
  UI()->Reaction(Message::RequestPage, {Page::Result, players.back()->Result(), players});
}

// It counts in the same Statistics service that StartBattle clears for a real match, so calling it
// during a match discards the player's own counts.
PlayerSkelvane* GameControllerSkelvane::TestPlayer(int32_t index) {
  engine::Random& random = engine::Client::Current().random;
  auto* player = New<PlayerSkelvane>(Dictionary{{"id", "test_id_" + std::to_string(index)},
                                                {"name", "Test_Name_" + std::to_string(index)},
                                                {"unit", DataUnits()->Random()->ReferenceId()},
                                                {"level", index}});
  player->SetState(static_cast<PlayerState>(random.Int(0, 5)));
  player->SetIsMine(index == 3);
  const bool win = random.Int(0, 2) == 1;

  const auto& statistics = player->Team() == HuntTeams::hunter ? statisticsManiacs : statisticsSurvs;
  // Cleared for each player, so that the counts of one don't run into those of the next.
  Statistics()->ClearStats();
  // At most ten counts, since a round with an odd draw adds none. An empty list skips the loop, as
  // there would be no element to draw.
  for (int32_t round = 0; round < 10 && !statistics.empty(); round++) {
    if (random.Int(0, 10) % 2 == 0)
      Statistics()->IncrementStat("", ExtensionMethods::RandomElement(statistics).referenceId,
                                  random.Int(0, 5));
  }
  GameResult* result = NewResult("", win);
  result->CalculateResult(Payer(), "units.mona");
  result->SetPosition(random.Int(1, 7));
  player->SetResult(result);
  return player;
}

}  // namespace Morvik
