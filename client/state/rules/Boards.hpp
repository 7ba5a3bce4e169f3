#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace talvora {

// Returns the post that a new one replaces on a full message board: the writer's oldest post of the same type, so that
// nobody can fill the board alone, or else the oldest post. Returns end() if there is room. `posts` must begin with the
// oldest.
template <class Post>
auto FindPostToReplace(std::vector<Post>& posts, std::int64_t writer, std::uint8_t type) {
  constexpr std::size_t MaxPosts = 30;
  if (posts.size() < MaxPosts) return posts.end();
  const auto own = std::ranges::find_if(
      posts, [&](const Post& post) { return post.UserID == writer && post.BoardType == type; });
  return own == posts.end() ? posts.begin() : own;
}

}  // namespace talvora
