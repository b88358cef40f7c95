/*
 * Settles which account a picked sign-in, or the guest, is to play. Do gathers the accounts of the
 * sign-in and of the device, and OnFound either decides at once or builds options_, which
 * ReadOptions fills one by one before AskPlayer shows them. The answer comes back through Reaction
 * to Choose, KeepRecords deals with what the device holds for the account that is left, and
 * MakeCurrent ends in OnSuccess. The steps are chained by callbacks and share chosen_, loginType_
 * and isLinked_, so these have to be set before the next call goes out.
 */
#include "online/login/requests/ChooseAccountRequest.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/ProfileBase.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Restart.h"
#include "online/backend/data/DeviceMark.h"
#include "online/backend/data/ProgressSummary.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// Holds the player id of one account. A later choice overwrites it.
constexpr std::string_view choicePreference = "_ChosenAccount";

struct SignInTerms {
  engine::LoginKind kind;
  std::string_view key;  // of what the backend knows the player by
};

// Whatever is neither Android nor iOS counts as Facebook, so callers must keep the guest out, as
// Do and OnFound do.
SignInTerms TermsOf(StaticType authSystem) {
  if (authSystem == StaticType::AuthSystemAndroid) return {engine::LoginKind::Google, "serverAuthCode"};
  if (authSystem == StaticType::AuthSystemiOS) return {engine::LoginKind::GameCenter, "playerId"};
  return {engine::LoginKind::Facebook, "accessToken"};
}

engine::Preferences& Preferences() { return engine::Client::Current().Of<engine::Preferences>(); }

}  // namespace

bool ChooseAccountRequest::HasChosen(const std::string& account) {
  return !account.empty() && Preferences().GetText(choicePreference) == account;
}

void ChooseAccountRequest::Do() {
  isUnreachable_ = false;
  // OnFound appends to this list. Without the clearing, a repeated Do would leave old options in
  // front, and place 0 would no longer be the current account.
  options_.clear();
  ofSignIn.clear();
  if (authSystem != StaticType::AuthSystemGuest) return PlayFabBindRequestBase::Do();
  PlayFabRequestBase::Do();
  const auto onFound = [this](const DeviceLogin::Sessions& sessions) {
    ofDevice = sessions;
    OnFound();
  };
  DeviceLogin::FindAccounts({this, onFound}, Failure());
}

void ChooseAccountRequest::SendToServer() {
  const auto [kind, key] = TermsOf(authSystem);
  FindAccounts(kind, key, {this, &ChooseAccountRequest::OnFound}, Failure());
}

void ChooseAccountRequest::OnFound() {
  const auto isOf = [](const std::string& id) {
    return [id](const engine::BackendSession& session) { return session.playerId == id; };
  };
  if (!MyPlayFabId().empty()) {
    // Puts the account being played first, without a duplicate and with its live session: [B, A]
    // becomes [A, B] while A is played.
    std::erase_if(ofDevice, isOf(MyPlayFabId()));
    ofDevice.insert(ofDevice.begin(), MyAuthenticationContext());
  }
  // The login finds the account of the sign-in, or makes the first one of this device.
  if (ofDevice.empty()) return OnSuccess();

  const bool isGuest = authSystem == StaticType::AuthSystemGuest;
  if (!isGuest && ofSignIn.empty()) {
    chosen_ = ofDevice[0];
    isLinked_ = true;
    const auto [kind, key] = TermsOf(authSystem);
    const auto onLinked = [this](const engine::Done&) { OnSuccess(); };
    // The false keeps the link from taking the sign-in away from an account that has got it since
    // the search.
    return Backend().Link(chosen_, kind, authData->Get<std::string>(key), false, {this, onLinked}, Failure());
  }
  // No question is needed if the sign-in already leads to the first account, or if the guest has
  // just one to go to.
  isLinked_ = !isGuest && ofSignIn[0].playerId == ofDevice[0].playerId;
  if (isLinked_ || (isGuest && ofDevice.size() == 1)) return Choose(ofDevice[0]);

  if (!isGuest) {
    // The sign-in's account moves to place 1, right behind the current one: [A, B, C] with a
    // sign-in of C becomes [A, C, B]. Place 0 is never erased here, since equal ids have returned
    // above, so begin() + 1 is valid.
    std::erase_if(ofDevice, isOf(ofSignIn[0].playerId));
    ofDevice.insert(ofDevice.begin() + 1, ofSignIn[0]);
  }
  for (const engine::BackendSession& session : ofDevice) options_.push_back({session, {}, nullptr});
  ReadOptions();
}

// The player's choice

void ChooseAccountRequest::ReadOptions() {
  // Each call reads one account, and the callback calls again until no option lacks a summary. A
  // failed read goes to Failure(), so the player is never asked with only part of the options
  // read.
  const auto next = std::ranges::find_if(options_, [](const Option& option) { return !option.summary; });
  if (next == options_.end()) return AskPlayer();
  std::vector<std::string> keys = ProgressSummary::keys;
  // KeepRecords needs these two besides the summary, to tell whether another device has written to
  // the account.
  keys.insert(keys.end(), {DeviceMark::key, engine::ChangeCounts::key});
  const auto onRead = [this, place = next - options_.begin()](const engine::CombinedInfo& account) {
    options_[place].summary = ProgressSummary::Of(account);
    options_[place].data = account.userData.value_or(engine::TextMap());
    ReadOptions();
  };
  Backend().GetCombinedInfo(next->session, {.titleKeys = {}, .dataKeys = keys, .statistics = {}},
                            {this, onRead}, Failure());
}

void ChooseAccountRequest::AskPlayer() {
  // Set before the page is requested, so that even an immediate answer counts.
  isAsking_ = true;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  IUI* ui = OptionalServices::UI();
  const Page page = ui ? ui->CurrentPage() : Page::None;
  auto* others = New<engine::List>();
  for (const Option& option : options_) {
    // Entry 0 of this list is options_[1], which is why Reaction adds 1 to the place it receives.
    if (&option != &options_[0]) others->values.emplace_back(option.summary.Get());
  }
  // The sign-in page has done its work.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::ServerData, page == Page::Login ? Page::Base : page,
                            options_[1].summary.Get(), options_[0].summary.Get(), others});
}

// It stays subscribed: to leave the list now would make the next subscriber miss the message.
void ChooseAccountRequest::Reaction(Message message, const Params& parameters) {
  if (message != Message::ServerClick && message != Message::LocalClick) return;
  // Only the first click after a question counts. Later ones still arrive, because the
  // subscription stays.
  if (!std::exchange(isAsking_, false)) return;
  // LocalClick means place 0, ServerClick with n means 1 + n. A place past the end falls back to
  // the last option: with three options, n = 2 gives 3 and is cut to 2.
  const size_t place = message == Message::LocalClick ? 0 : 1 + parameters.Get<int32_t>();
  Choose(options_[std::min(place, options_.size() - 1)].session);
}

// Its consequences

void ChooseAccountRequest::Choose(const engine::BackendSession& account) {
  chosen_ = account;
  // The sign-in leads only to its own account. Any other is reached by the device's login, so the
  // next login has to be the guest's.
  if (ofSignIn.empty() || ofSignIn[0].playerId != account.playerId) loginType_ = StaticType::AuthSystemGuest;
  KeepRecords();
}

void ChooseAccountRequest::KeepRecords() {
  const std::string& owner = DeviceProfile()->Origin().account;
  const auto option =
      std::ranges::find_if(options_, [&](const Option& each) { return each.session.playerId == owner; });
  // Nothing has to be saved when no options were built, when the records belong to none of them,
  // or when their owner is the chosen account.
  if (option == options_.end() || owner == chosen_.playerId) return MakeCurrent();

  // The choice is noted only when the old account's records are settled. A failed upload thus
  // leaves neither the note nor a switch.
  const auto leave = [this] {
    Preferences().SetText(choicePreference, chosen_.playerId);
    MakeCurrent();
  };
  const engine::ChangeCounts& changes = DeviceProfile()->Origin().changes;
  if (DeviceMark::IsBehind(option->data)) {
    if (engine::ChangeCounts::In(option->data).Know(changes))
      return leave();  // another device has newer ones
    // He has played on both. The login to this account asks him which of the two copies he gives up.
    chosen_ = option->session;
    loginType_ = StaticType::AuthSystemGuest;
    // That question comes with a login. If this client is already logged in to the account, it
    // takes a restart to get there.
    if (IsCurrent()) engine::Client::Current().Of<engine::Restart>().Request();
    return MakeCurrent();
  }
  engine::TextMap records = ReferenceSender::RecordsOf(senders_);
  for (const auto& [key, value] : DeviceMark::Entries(changes)) records.set(key, value);
  const auto onKept = [leave](const engine::Done&) { leave(); };
  // Sent with the session of the account that is left, which need not be the one this client is
  // logged in to.
  Backend().UpdateUserData(option->session, records, {}, engine::DataPermission::Private, {this, onKept},
                           Failure());
}

void ChooseAccountRequest::MakeCurrent() {
  const auto onCurrent = [this](const engine::Done&) { OnSuccess(); };
  DeviceLogin::MakeCurrent(chosen_, {this, onCurrent}, Failure());
}

void ChooseAccountRequest::OnSuccess() {
  // Only the account that he plays has its flag on this device.
  if (isLinked_ && IsCurrent()) return PlayFabBindRequestBase::OnSuccess();
  // Passes over the bind base, whose OnSuccess would set the sign-in's flag.
  PlayFabRequestBase::OnSuccess();
}

void ChooseAccountRequest::OnFailure(const engine::BackendError* error) {
  // Set before the base reports the failure, so that IsUnreachable is right for whoever hears of
  // it.
  isUnreachable_ = error && !error->isRefusal;
  PlayFabBindRequestBase::OnFailure(error);
}

}  // namespace Morvik
