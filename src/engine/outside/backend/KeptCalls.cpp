/*
 * Keeps a queue of calls and sends them until each has an answer. Add puts a call in the queue;
 * Send gives those that aren't on their way to the backend line, if their player has a session.
 * OnAnswer finds the call again by run and number, then ends it, or leaves it in the queue for
 * another try. After a failure that is no refusal, Poll waits until nothing is on its way and
 * starts a new chain. Text and Restore carry the queue over to the next run.
 */
#include "engine/outside/backend/KeptCalls.h"

#include <algorithm>

#include "engine/files/Crypto.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/Packing.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr double secondsBetweenTries = 2;
// Nobody does so much while the backend is away, unless it never comes back.
constexpr size_t mostWaiting = 2000;

}  // namespace

// The random run makes run and number together a name for a call that stays unique across
// restarts, where the numbers begin at 1 again.
KeptCalls::KeptCalls(Backend& backend)
    : backend_(backend),
      run_(Crypto::ToHex(Crypto::RandomBytes(16))),
      chain_(std::make_shared<BackendLine::Chain>()) {}

void KeptCalls::Add(const BackendLine::Call& told, const BackendSession& session, const std::string& subject,
                    std::string request, BackendLine::Answer answer) {
  // A call that is on its way stays, as the backend may already have carried it out. The answer
  // function of a replaced call is dropped with it.
  std::erase_if(waiting_, [&](const Entry& entry) {
    return !subject.empty() && entry.subject == subject && entry.playerId == session.playerId &&
           !entry.sentWith;
  });
  Client& client = Client::Current();
  const bool hasAccount = !session.playerId.empty();
  if (!hasAccount || waiting_.size() >= mostWaiting) {
    // The caller hears this through Post and not from within Add. Only the missing account counts
    // as a refusal.
    return client.Post([hasAccount, answer = std::move(answer), name = told.name] {
      const BackendError error{name, hasAccount ? "Too many calls are waiting" : BackendError::notLoggedIn,
                               !hasAccount};
      answer(&error, {});
    });
  }
  // Only fills a gap: a session that LogIn has set isn't replaced by the one that comes with a
  // call.
  if (!session.ticket.empty() && !sessions_.contains(session.playerId))
    sessions_.set(session.playerId, session);
  waiting_.push_back({.run = run_,
                      .number = ++number_,
                      .playerId = session.playerId,
                      .time = client.clock.Utc(),
                      .told = told,
                      .request = std::move(request),
                      .subject = subject,
                      .answer = std::move(answer)});
  made.IsEmpty() ? Send() : made();
}

void KeptCalls::Plan(const BackendLine::Call& told, const BackendSession& session, const std::string& subject,
                     std::string request) {
  if (session.playerId.empty()) return;
  // Number 0 marks the entry as planned; Restore gives it a run and a number.
  planned_.set(subject, {.run = {},
                         .number = 0,
                         .playerId = session.playerId,
                         .time = Client::Current().clock.Utc(),
                         .told = told,
                         .request = std::move(request)});
}

void KeptCalls::LogIn(const BackendSession& session) {
  sessions_.set(session.playerId, session);
  Send();
}

void KeptCalls::Forget(const std::string& playerId) {
  std::erase_if(waiting_, [&](const Entry& entry) { return entry.playerId == playerId; });
  planned_.clear();
}

bool KeptCalls::AreWaiting(const std::string& playerId) const {
  return std::ranges::count(waiting_, playerId, &Entry::playerId) > 0;
}

// Sending

void KeptCalls::Send() {
  if (chain_->fault.load()) return;  // until all of its calls have come back
  const std::set<std::string> held = Held();
  for (Entry& entry : waiting_) {
    const BackendSession* session = sessions_.find(entry.playerId);
    // What is already on its way is passed over, so Send may be called at any time.
    if (session && !entry.sentWith && !held.contains(entry.playerId)) Send(entry, *session);
  }
}

// The earlier session may be over. Those calls then come again, and the store would take them for old ones if
// it had carried out a later one by then.
std::set<std::string> KeptCalls::Held() const {
  // If call 5 is on its way with an old session when LogIn brings a new one, call 6 waits until 5
  // has come back.
  std::set<std::string> held;
  for (const Entry& entry : waiting_) {
    const BackendSession* session = sessions_.find(entry.playerId);
    if (session && entry.sentWith && *entry.sentWith != *session) held.insert(entry.playerId);
  }
  return held;
}

void KeptCalls::Send(Entry& entry, const BackendSession& session) {
  entry.sentWith = session;
  // The age is sent and not the time, so the device's clock needn't agree with the backend's: made
  // at 1000 and sent at 1090, it is 90. A clock that was set back gives 0 rather than a negative
  // age.
  const double age = Client::Current().clock.Utc() - entry.time;
  // The answer brings run and number, not a reference to the entry, because entries move when the
  // queue grows or shrinks.
  backend_.line.Send(
      entry.told, backend_.AllCalls(),
      store::Calls::Request<&store::Calls::CarryOut>(
          session, KeptCall{entry.run, entry.number, std::max(age, 0.0), entry.request}),
      [this, run = entry.run, number = entry.number, session](const BackendError* failure,
                                                              std::string_view bytes) {
        OnAnswer(run, number, session, failure, bytes);
      },
      chain_);
}

void KeptCalls::OnAnswer(const std::string& run, int64_t number, const BackendSession& session,
                         const BackendError* failure, std::string_view bytes) {
  const auto found = std::ranges::find_if(
      waiting_, [&](const Entry& entry) { return entry.run == run && entry.number == number; });
  // Forget may have removed it in the meantime.
  if (found == waiting_.end()) return;
  found->sentWith.reset();
  // Nobody knows whether the call was carried out. It stays in its place and goes out again under
  // the same run and number.
  if (failure && !failure->isRefusal) return TryAgainLater();
  const BackendSession* last = sessions_.find(session.playerId);
  const bool holdsOthers = last && *last != session;
  if (failure && failure->message == BackendError::notLoggedIn) {
    // With a newer session the call can go again at once. Otherwise the dead session is dropped,
    // and the player's calls wait for a LogIn.
    if (holdsOthers) {
      Send();
    } else {
      sessions_.erase(session.playerId);
    }
    return backend_.sessionEnded(session);
  }
  // Taken out of the queue before anyone is told, since a listener may add calls and so make the
  // iterator invalid.
  const Entry entry = std::move(*found);
  waiting_.erase(found);
  // This may have been the last call that held back those of the newer session.
  if (holdsOthers) Send();
  End(entry, failure ? KeptCallAnswer{.hasResult = false, .result = {}, .refusal = failure->message}
                     : Unpacker(bytes).Take<KeptCallAnswer>());
}

// The refusal is told first, so that who hears it still finds what the player has seen.
void KeptCalls::End(const Entry& entry, const KeptCallAnswer& answer) {
  const BackendError error{entry.told.name, answer.refusal, !answer.refusal.empty()};
  if (error.isRefusal) Log::Guard(nullptr, [&] { refused(error); });
  // A restored call has no answer function; its refusal is told by the event alone.
  if (entry.answer) entry.answer(answer.hasResult ? nullptr : &error, answer.result);
}

void KeptCalls::TryAgainLater() {
  Client& client = Client::Current();
  // Each further failure moves the end of the pause, but only one poll runs: failures at 10.0 and
  // 10.5 lead to a new try from 12.5 on.
  pauseEnd_ = client.clock.RealNowExact() + secondsBetweenTries;
  if (!std::exchange(isPolling_, true)) client.Post([this] { Poll(); });
}

void KeptCalls::Poll() {
  Client& client = Client::Current();
  const bool isAnySent =
      std::ranges::any_of(waiting_, [](const Entry& entry) { return entry.sentWith.has_value(); });
  // A new chain while calls of the old one are still out could let later calls overtake them.
  if (isAnySent || client.clock.RealNowExact() < pauseEnd_) return client.Post([this] { Poll(); });
  isPolling_ = false;
  // Send does nothing on a chain with a fault, so the next try needs a new one.
  chain_ = std::make_shared<BackendLine::Chain>();
  Send();
}

// The saved form

std::string KeptCalls::Text() const {
  std::string bytes;
  // Subject, answer and session aren't saved. A restored call is therefore never replaced by a new
  // one with the same subject, and counts as not sent.
  const auto add = [&](const Entry& entry) {
    bytes +=
        Packer::Pack(entry.run, entry.number, entry.playerId, entry.time, entry.told.name, entry.request);
  };
  for (const Entry& entry : waiting_) add(entry);
  for (const auto& [subject, entry] : planned_) add(entry);
  return Crypto::ToBase64(bytes);
}

void KeptCalls::Restore(const std::string& text) {
  std::vector<Entry> earlier;
  try {
    const std::optional<std::string> bytes = Crypto::FromBase64(text);
    if (!bytes) throw PackingError();
    for (Unpacker rest(*bytes); !rest.Rest().empty();) {
      // Braces read them in their order.
      earlier.push_back({rest.Take<std::string>(),
                         rest.Take<int64_t>(),
                         rest.Take<std::string>(),
                         rest.Take<double>(),
                         {rest.Take<std::string>(), ""},
                         rest.Take<std::string>()});
    }
  } catch (const PackingError&) {
    // The calls that were read before the fault are kept.
    Log::Fault("Some calls to the backend that were waiting can't be read");
  }
  const auto planned =
      std::ranges::stable_partition(earlier, [](const Entry& entry) { return entry.number > 0; });
  // Earlier calls go before those of this run and keep their old run and number, under which they
  // may have been sent before.
  waiting_.insert(waiting_.begin(), std::make_move_iterator(earlier.begin()),
                  std::make_move_iterator(planned.begin()));
  // Planned calls go last, as new calls of this run: saved numbers 7, 0, 8 become 7, 8 and then
  // this run's next number.
  for (Entry& entry : planned) {
    entry.run = run_;
    entry.number = ++number_;
    waiting_.push_back(std::move(entry));
  }
  Send();
}

}  // namespace engine
