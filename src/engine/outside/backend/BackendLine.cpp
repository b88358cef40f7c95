#include "engine/outside/backend/BackendLine.h"

#include "engine/device/Device.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Database.h"
#include "engine/scene/Client.h"

namespace engine {

BackendLine::BackendLine() : store_(std::make_shared<BackendStore>()) {}

BackendLine::~BackendLine() {
  if (!server_.joinable()) return;
  {
    const std::lock_guard lock(mutex_);
    isClosing_ = true;
  }
  const double patience = store_->patience.exchange(BackendStore::patienceAtTheEnd);
  wake_.notify_one();
  server_.join();
  store_->patience = patience;
}

void BackendLine::Connect(std::shared_ptr<BackendStore> store) { store_ = std::move(store); }

void BackendLine::Send(const Call& call, std::shared_ptr<const TitleSettings> title, Work work,
                       Answer answer) {
  Client& client = Client::Current();
  const Trouble met = trouble ? trouble(call) : Trouble();
  auto job = std::make_shared<Job>(store_, std::move(title), client.clock.Utc(), std::move(work));
  if (met.fails || !client.Of<Device>().hasInternet) {
    job->error = "The backend can't be reached";
    job->mishap = Mishap::BackendUnreachable;
    job->isDone = true;
  } else if (store_->IsInMemory()) {
    job->Run();
  } else {
    Enqueue(job);
  }
  if (met.isSilent) return;
  awaited_.push_back({std::move(job), call.name, client.clock.RealNowExact() + met.delay, std::move(answer)});
  PollNextFrame();
}

void BackendLine::Job::Run() {
  try {
    store->Transact(*title, utc, work);
  } catch (const store::DatabaseError& failure) {
    error = failure.what();
    mishap = failure.cause == store::DatabaseError::Locked ? Mishap::BackendLocked : Mishap::BackendFailed;
  } catch (const std::exception& failure) {
    error = failure.what();
  }
  report = store->TakeReport();
  isDone = true;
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
    if (queue_.empty()) return;
    const std::shared_ptr<Job> job = std::move(queue_.front());
    queue_.pop_front();
    lock.unlock();
    job->Run();
    lock.lock();
    // Each further call would wait as long, and hold up the end of the program.
    if (isClosing_ && job->mishap == Mishap::BackendLocked) return;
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
    isBehindOne = isBehindOne || !call.job->isDone;
    (isBehindOne || call.due > now ? awaited_ : arrived).push_back(std::move(call));
  }
  if (!awaited_.empty()) PollNextFrame();

  for (const Awaited& call : arrived) {
    if (!call.job->report.empty()) Log::Fault(call.job->report);
    if (call.job->mishap) Mishaps::Report(*call.job->mishap);
    const BackendError error{call.name, call.job->error.value_or("")};
    Log::Guard(nullptr, [&] { call.answer(call.job->error ? &error : nullptr); });
  }
}

}  // namespace engine
