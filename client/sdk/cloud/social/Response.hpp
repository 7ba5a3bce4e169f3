/*
 * Composes the names of its native functions from Class at compile time, so a Class of "X" leads
 * to "new_X", "X_Message_get" and "X_Result_set".
 */
#pragma once

#include "client/sdk/cloud/binding/Proxy.hpp"

namespace talvora::Zumbra {

// A result and a message, as returned by Flow and OnlineMatchmaker.
template <Name Class, class Result>
class ResponseOf : public Proxy<Class> {
  using Base = Proxy<Class>;

 public:
  using ResultType = Result;

  using Base::Base;
  ResponseOf() : Base(New<"new_" + Class>()) {}
  // Creates a second native object first and then carries both values over, so setting a value on
  // one leaves the other unchanged.
  ResponseOf(const ResponseOf& other) : ResponseOf() {
    SetMessage(other.GetMessage());
    SetResult(other.GetResult());
  }
  ResponseOf(ResponseOf&&) = default;
  // Because the moves are declared, copy assignment is deleted. To assign from a named object,
  // assign its MakeCopy().
  ResponseOf& operator=(ResponseOf&&) = default;
  ResponseOf MakeCopy() const {
    Base::RequireCPtr();  // throws if this object is disposed
    return *this;
  }

  Text GetMessage() const { return Base::template Call<Rethrows(Class + "_Message_get"), Text>(); }
  void SetMessage(const Text& value) { Base::template Call<Rethrows(Class + "_Message_set")>(value); }
  Result GetResult() const { return Base::template Call<Class + "_Result_get", Result>(); }
  void SetResult(Result value) { Base::template Call<Class + "_Result_set">(value); }
};

}  // namespace talvora::Zumbra
