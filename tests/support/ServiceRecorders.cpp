/*
 * Turns each call to a recording service into a line of text and keeps the callbacks that came
 * with it. The test reads the lines with Take() and decides itself when a callback is answered.
 * Adverts wait in a queue, while a server callback is replaced by the next of its kind.
 */
#include "tests/support/ServiceRecorders.h"

namespace Morvik {

void ServiceRecorder::Record(std::string line, Dictionary* values) {
  if (values) {
    for (const auto& [key, value] : *values) line += " " + key + "=" + value.ToText();
  }
  lines_.push_back(std::move(line));
}

void AdsRecorder::ShowAds(const std::string& placementId, const engine::Event<bool>& action) {
  Record(placementId);
  showing_.push_back(action);
}

void AdsRecorder::Finish(bool watched) {
  // Copied and taken out of the queue before the call, so that a callback which asks for the next
  // advert finds only the others waiting. With none showing, at() throws.
  const engine::Event<bool> action = showing_.at(0);
  showing_.pop_front();
  action(watched);
}

void ServerRecorder::RunScript(const std::string& functionName,
                               const engine::Event<bool, Dictionary*>& result, const Params& parameters) {
  Record(functionName, parameters.Get<Dictionary>());
  answerScript = result;
}

void ServerRecorder::OpenContainer(const engine::Event<bool, std::vector<Ref<IPrice>>>& callback,
                                   const Params& parameters) {
  Record("OpenContainer " + parameters.Get<std::string>());
  answerContainer = callback;
}

}  // namespace Morvik
