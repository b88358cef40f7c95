/*
 * Makes a job of each call, gets it answered and hands the answer over in a later frame. Send
 * picks the way: a job fails at once, runs on the spot against a store in memory, or is queued for
 * the thread. Poll then collects finished jobs, frame by frame, while answers are awaited. The
 * mutex guards the queue and the closing flag; a job's results cross back through its isDone.
 */
#include "engine/outside/backend/BackendLine.h"

#include "engine/device/Device.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "engine/scene/Client.h"

namespace engine {

BackendLine::BackendLine() : store_(std::make_shared<BackendStore>()) {}

BackendLine::~BackendLine() {
  if (!server_.joinable()) return;
  {
    // Set under the mutex, or the thread could miss it between its check and its sleep and never
    // wake for the join.
    const std::lock_guard lock(mutex_);
    isClosing_ = true;
  }
  const double patience = store_->patience.exchange(BackendStore::patienceAtTheEnd);
  if (remote_) remote_->HurryUp();
  wake_.notify_one();
  server_.join();
  // Put back because the store is shared and may serve others after this line.
  store_->patience = patience;
}

void BackendLine::Connect(std::shared_ptr<BackendStore> store) { store_ = std::move(store); }

void BackendLine::Connect(std::shared_ptr<RemoteBackend> remote) { remote_ = std::move(remote); }

bool BackendLine::IsLasting() const { return remote_ || !store_->IsInMemory(); }

std::string BackendLine::SecretOf(const std::string& name) const {
  return remote_ ? remote_->SecretOf(name) : name;
}

void BackendLine::Send(const Call& call, std::shared_ptr<const store::Calls> calls, std::string request,
                       Answer answer, std::shared_ptr<Chain> chain) {
  Client& client = Client::Current();
  const Trouble met = trouble ? trouble(call) : Trouble();
  auto job = std::make_shared<Job>(store_, remote_, std::move(calls), client.clock.Utc(), std::move(request),
                                   std::move(chain), met.isSilent);
  // Without a chain a silent call is dropped here, and its callback never runs. With one it is
  // awaited, to end in an error.
  const bool isAwaited = !met.isSilent || job->chain;
  if (met.fails || !client.Of<Device>().hasInternet) {
    job->Fail("The backend can't be reached", Mishap::BackendUnreachable);
    job->isDone = true;
  } else if (!IsLasting()) {
    // Runs at once, but the answer still waits for Poll, so callbacks never run inside Send.
    job->Run();
  } else {
    Enqueue(job);
  }
  if (!isAwaited) return;
  awaited_.push_back({std::move(job), call.name, client.clock.RealNowExact() + met.delay, std::move(answer)});
  PollNextFrame();
}

void BackendLine::Job::Run() {
  // Once the chain has a fault, later jobs end here without reaching the store.
  if (const std::optional<Mishap> earlier = chain ? chain->fault.load() : std::nullopt) {
    Fail("A call before it has not been answered", *earlier);
  } else {
    Ask();
    // The store has carried out the call by now; just its answer is lost. An error that is already
    // there keeps its own cause.
    if (losesAnswer && !error) Fail("The answer is lost", Mishap::BackendUnreachable);
    report = store->TakeReport();
  }
  // Must come last: Poll reads the results as soon as it sees this.
  isDone = true;
}

void BackendLine::Job::Fail(const std::string& text, Mishap cause) {
  error = text;
  mishap = cause;
  if (chain) chain->fault = cause;
}

void BackendLine::Job::Ask() {
  try {
    if (remote) {
      result = remote->Ask(request);
    } else {
      store->Transact(*calls->title, utc,
                      [this](store::Transaction& call) { result = calls->Answer(call, request); });
    }
  } catch (const RemoteBackend::Failure& failure) {
    Fail(failure.what(), failure.mishap);
  } catch (const store::DatabaseError& failure) {
    Fail(failure.what(),
         failure.cause == store::DatabaseError::Locked ? Mishap::BackendLocked : Mishap::BackendFailed);
  } catch (const std::exception& failure) {
    // Sets no mishap, so Poll reports a refusal, and the chain goes on.
    error = failure.what();
  }
}

void BackendLine::Enqueue(std::shared_ptr<Job> job) {
  if (!server_.joinable()) server_ = std::thread(&BackendLine::Serve, this);
  {
    const std::lock_guard lock(mutex_);
    queue_.push_back(std::move(job));
  }
  wake_.notify_one();
}

void BackendLine::Serve() {
  while (true) {
    std::unique_lock lock(mutex_);
    wake_.wait(lock, [this] { return isClosing_ || !queue_.empty(); });
    // Reached with an empty queue only when closing, so what was queued is still carried out
    // first.
    if (queue_.empty()) return;
    const std::shared_ptr<Job> job = std::move(queue_.front());
    queue_.pop_front();
    // Released while the job runs, so that Enqueue doesn't hold up a frame.
    lock.unlock();
    job->Run();
    lock.lock();
    // Each further call would wait as long, and hold up the end of the program.
    if (isClosing_ && (job->mishap == Mishap::BackendLocked || job->mishap == Mishap::BackendUnreachable))
      return;
  }
}

void BackendLine::PollNextFrame() {
  if (!std::exchange(isPolling_, true)) Client::Current().Post([this] { Poll(); });
}

void BackendLine::Poll() {
  isPolling_ = false;
  const double now = Client::Current().clock.RealNowExact();
  std::vector<Awaited> arrived;
  bool isBehindOne = false;  // that isn't done: the thread may finish both while this loop runs
  for (Awaited& call : std::exchange(awaited_, {})) {
    // With A done, B not done and C done, A arrives while B and C wait, which keeps the order.
    isBehindOne = isBehindOne || !call.job->isDone;
    (isBehindOne || call.due > now ? awaited_ : arrived).push_back(std::move(call));
  }
  // Comes before the callbacks, which may send new calls and so add to awaited_; the loop below
  // goes over its own list.
  if (!awaited_.empty()) PollNextFrame();

  for (const Awaited& call : arrived) {
    if (!call.job->report.empty()) Log::Fault(call.job->report);
    if (call.job->mishap) Mishaps::Report(*call.job->mishap);
    const BackendError error{call.name, call.job->error.value_or(""), !call.job->mishap};
    Log::Guard(nullptr, [&] { call.answer(call.job->error ? &error : nullptr, call.job->result); });
  }
}

}  // namespace engine
