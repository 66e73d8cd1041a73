#pragma once

#include <cstdint>
#include <iterator>
#include <utility>

namespace server {

// Dice are all the chance there is on the server. The same seed gives the same throws on every
// machine, so that a test can fix them and a random player's game can be replayed.
class Dice {
  public:
    explicit Dice(std::uint64_t seed) : state_(seed) {}

    // 0 to count - 1; 0 when there is nothing to choose from.
    int below(int count) { return count > 0 ? int(next() % std::uint64_t(count)) : 0; }
    int between(int least, int most) { return least + below(most - least + 1); }
    bool chance(int percent) { return below(100) < percent; }

    // One of a list that is not empty.
    template <class List>
    decltype(auto) pick(List& list) {
        return list[below(int(std::size(list)))];
    }
    // The index of one of the weights, each as likely as it is heavy.
    template <class Weights>
    int weighted(const Weights& weights) {
        int sum = 0;
        for (const int weight : weights)
            sum += weight;
        int rest = below(sum);
        int index = 0;
        for (const int weight : weights) {
            if ((rest -= weight) < 0) return index;
            ++index;
        }
        return 0;
    }
    template <class List>
    void shuffle(List& list) {
        for (int left = int(std::size(list)); left > 1; --left)
            std::swap(list[left - 1], list[below(left)]);
    }

  private:
    // The standard library's distributions differ from one make to the next.
    std::uint64_t next() {
        std::uint64_t bits = state_ += 0x9e3779b97f4a7c15;
        bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
        bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
        return bits ^ (bits >> 31);
    }

    std::uint64_t state_;
};

}  // namespace server
