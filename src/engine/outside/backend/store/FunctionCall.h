#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/JsonTree.h"
#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// One run of a cloud function. Its arguments come from a client: what is missing or of another kind reads as
// empty, 0 or false.
class FunctionCall : public Transaction {
 public:
  // It answers with a text of JSON, or fails by raising an error.
  using Function = std::function<std::string(FunctionCall&)>;

  // When the function fails, all that it has changed is taken back.
  static FunctionResult Run(Transaction& call, const Function& function, const std::string& arguments);

  bool Has(std::string_view key) const { return Find(key); }
  std::string Text(std::string_view key) const;
  double Number(std::string_view key) const;
  bool Flag(std::string_view key) const;
  // The members of an object, or all arguments.
  Map<std::string, double> Amounts(std::string_view key = {}) const;
  // None when it is missing.
  const JsonNode* Find(std::string_view key) const;
  // A line for the caller.
  void Log(std::string line) { logs_.push_back(std::move(line)); }

 private:
  FunctionCall(const Transaction& call, const std::string& arguments)
      : Transaction(call), arguments_(arguments) {}

  JsonTree arguments_;
  std::vector<std::string> logs_;
};

}  // namespace engine::store
