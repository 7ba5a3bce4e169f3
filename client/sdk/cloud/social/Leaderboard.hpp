/*
 * Submits scores and fetches ranked results for named levels. A caller fills a Score with points
 * and properties, passes it to a submit call, and later gets Result objects back, each of which
 * pairs a rank with a Score. Score and Result are proxies whose accessors call into native
 * objects, so a read or write goes through the binding each time. The service calls return
 * nothing: the answer comes through a success callback, and failures come through a separate error
 * callback. Score comparisons also run in native code, and the free functions at the end lead back
 * to the same operators.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/identity/Module.hpp"

namespace talvora::Zumbra {

// The players' scores and ranks. Each level has its own leaderboard.
class Leaderboard : public Service<Leaderboard, "Leaderboard"> {
 public:
  // Zero is an error here, not success. Success is told by the other callback being called, so
  // don't test this code for zero.
  enum class ErrorCode { ErrorNoSuchLevel, ErrorInvalidParameters, ErrorNetworkFailure, ErrorOtherReason };

  // Has setters for the points and the properties only. The level and account can be given just at
  // construction.
  class Score : public Proxy<"Leaderboard_Score", Rethrows("new_Leaderboard_Score_1")> {
   public:
    static constexpr Name ListName = "LeaderboardScores";
    using Proxy::Proxy;
    // The numbers at the end of the native names don't follow the order of declaration: these
    // constructors use 2, 0 and 3, and the base class is given 1. Each number belongs to one
    // parameter list, so don't renumber them to look tidy.
    Score() : Proxy(New<"new_Leaderboard_Score_2">()) {}
    // Explicit, so that a plain Text isn't taken for a Score by accident.
    explicit Score(const Text& levelName) : Proxy(New<Rethrows("new_Leaderboard_Score_0")>(), levelName) {}
    // Both parameters are Text, so the compiler accepts them in the wrong order. The level comes
    // first.
    Score(const Text& levelName, const Text& accountId)
        : Proxy(New<Rethrows("new_Leaderboard_Score_3")>(), levelName, accountId) {}
    // Static, so it uses CallNative: there is no object yet for Call to work on. It is the
    // counterpart of ToString.
    static Score FromString(const Text& score) {
      return CallNative<Rethrows("Leaderboard_Score_FromString"), Score>(score);
    }
    Text ToString() const { return Call<"Leaderboard_Score_ToString", Text>(); }

    Text GetLevelName() const { return Call<"Leaderboard_Score_GetLevelName", Text>(); }
    Text GetAccountId() const { return Call<"Leaderboard_Score_GetAccountId", Text>(); }
    std::int64_t GetPoints() const { return Call<"Leaderboard_Score_GetPoints", std::int64_t>(); }
    void SetPoints(std::int64_t points) { Call<"Leaderboard_Score_SetPoints">(points); }
    // Lets a caller check that a property exists before reading it with GetProperty.
    bool HasProperty(const Text& name) const { return Call<Rethrows("Leaderboard_Score_HasProperty"), bool>(name); }
    Text GetProperty(const Text& key) const { return Call<Rethrows("Leaderboard_Score_GetProperty"), Text>(key); }
    void SetProperty(const Text& key, const Text& value) {
      Call<Rethrows("Leaderboard_Score_SetProperty")>(key, value);
    }
    TextMap GetProperties() const { return Call<"Leaderboard_Score_GetProperties", TextMap>(); }

    // Each of the six operators has its own native function. None is derived from another here, so
    // the meaning of the order is decided entirely on the native side.
    bool operator==(const Score& other) const { return Compare<"LeaderboardScores_EQU">(other); }
    bool operator!=(const Score& other) const { return Compare<"LeaderboardScores_NEQ">(other); }
    bool operator<(const Score& other) const { return Compare<"LeaderboardScores_LT">(other); }
    bool operator<=(const Score& other) const { return Compare<"LeaderboardScores_LTE">(other); }
    bool operator>(const Score& other) const { return Compare<"LeaderboardScores_GT">(other); }
    bool operator>=(const Score& other) const { return Compare<"LeaderboardScores_GTE">(other); }
    // Unlike the operators, this accepts a null pointer and answers false for it.
    bool Equals(const Score* other) const {
      // Runs before the null test, so this object is checked even when the other is null and the
      // comparison would be skipped.
      RequireCPtr();
      return other && *this == *other;
    }

   private:
    // Takes the native name as a template argument, so the operators differ only in that name.
    // Both scores are passed explicitly, because the native functions are free functions with two
    // operands.
    template <Name N>
    bool Compare(const Score& other) const {
      // Must come before the native call, which goes straight to CallNative instead of through the
      // member Call.
      ZUMBRASDK::SetUp();
      return CallNative<Rethrows(N), bool>(*this, other);
    }
  };

  // Pairs a Score with its rank. It has no setters, so both are given at construction.
  class Result : public Proxy<"Leaderboard_Result", Rethrows("new_Leaderboard_Result_2")> {
   public:
    static constexpr Name ListName = "LeaderboardResults";
    using Proxy::Proxy;
    Result() : Proxy(New<"new_Leaderboard_Result_0">()) {}
    Result(std::int64_t rank, const Score& score) : Proxy(New<Rethrows("new_Leaderboard_Result_1")>(), rank, score) {}

    std::int64_t GetRank() const { return Call<"Leaderboard_Result_GetRank", std::int64_t>(); }
    // Returns a Score of its own rather than the view into the result.
    Score GetScore() const {
      // Naming the object makes it an lvalue, so the next line uses the copy constructor.
      // Returning the call's value directly would hand out the view itself.
      const Score view = Call<"Leaderboard_Result_GetScore", View<Score>>();
      return Score(view);
    }
  };

  using ScoresFetchedCallback = Handler<"Leaderboard.ScoresFetchedCallback", void(std::vector<Result>)>;
  using ScoreSubmittedCallback = Handler<"Leaderboard.ScoreSubmittedCallback", void()>;
  using ScoreFetchedCallback = Handler<"Leaderboard.ScoreFetchedCallback", void(const Result&)>;
  using ErrorCallback = Handler<"Leaderboard.ErrorCallback", void(ErrorCode)>;
  using Slots = Director<ScoresFetchedCallback, ScoreSubmittedCallback, ScoreFetchedCallback, ErrorCallback>;

  using Service::Service;
  explicit Leaderboard(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Leaderboard")>(), identity.SharedPtr()) {}

  // Set the points on the score before this call, since the method takes no points of its own.
  void SubmitScore(const Score& score, const ScoreSubmittedCallback& onSubmitted, const ErrorCallback& onError) {
    Start<Rethrows("Leaderboard_SubmitScore")>(score, onSubmitted, onError);
  }
  // One pair of callbacks serves the whole batch, and the success callback has no arguments, so it
  // can't tell the scores apart.
  void SubmitScores(const std::vector<Score>& scores, const ScoreSubmittedCallback& onSubmitted,
                    const ErrorCallback& onError) {
    Start<Rethrows("Leaderboard_SubmitScores")>(scores, onSubmitted, onError);
  }
  void FetchScore(const Text& levelName, const ScoreFetchedCallback& onFetched, const ErrorCallback& onError) {
    Start<Rethrows("Leaderboard_FetchScore")>(levelName, onFetched, onError);
  }
  // To find the player behind a result, read GetScore().GetAccountId() instead of relying on the
  // order of accountIds.
  void FetchScores(const Texts& accountIds, const Text& levelName, const ScoresFetchedCallback& onFetched,
                   const ErrorCallback& onError) {
    Start<Rethrows("Leaderboard_FetchScores")>(accountIds, levelName, onFetched, onError);
  }
  // Fetches up to `limit` scores, starting `offset` places below the player's own score, or above it if `offset` is
  // negative.
  void Matchmake(const Text& levelName, std::int32_t offset, std::uint32_t limit,
                 const ScoresFetchedCallback& onFetched, const ErrorCallback& onError) {
    // With the player in place 20, an offset of -3 and a limit of 7 ask for places 17 to 23, which
    // puts the player in the middle.
    Start<Rethrows("Leaderboard_Matchmake")>(levelName, offset, limit, onFetched, onError);
  }
  // The limit is unsigned, so passing -1 asks for 4294967295 scores rather than for no limit.
  void FetchTopScores(const Text& levelName, std::uint32_t fetchLimit, const ScoresFetchedCallback& onFetched,
                      const ErrorCallback& onError) {
    Start<Rethrows("Leaderboard_FetchTopScores")>(levelName, fetchLimit, onFetched, onError);
  }
};

using LeaderboardScores = NativeList<Leaderboard::Score>;
using LeaderboardResults = NativeList<Leaderboard::Result>;

namespace ZUMBRASDK {
// These six don't recurse, although the operators use the same names: Compare passes the name as a
// string to CallNative and doesn't call these functions.
inline bool LeaderboardScores_EQU(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a == b; }
inline bool LeaderboardScores_NEQ(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a != b; }
inline bool LeaderboardScores_LT(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a < b; }
inline bool LeaderboardScores_LTE(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a <= b; }
inline bool LeaderboardScores_GT(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a > b; }
inline bool LeaderboardScores_GTE(const Leaderboard::Score& a, const Leaderboard::Score& b) { return a >= b; }
}  // namespace ZUMBRASDK

}  // namespace talvora::Zumbra
