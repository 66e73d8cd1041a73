#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace ink {

// UserDefaults keeps the player's settings by key, as typed values in one readable file of the
// writable folder. Every write is on the disk when the call returns; a kill loses nothing.
// An absent key reads as "", 0 or false.
class UserDefaults {
  public:
    static UserDefaults& instance();

    std::string text(std::string_view key) const;
    int integer(std::string_view key) const;
    float real(std::string_view key) const;
    double precise(std::string_view key) const;
    bool flag(std::string_view key) const;
    bool has(std::string_view key) const;

    void setText(std::string_view key, std::string_view value);
    void setInteger(std::string_view key, int value);
    void setReal(std::string_view key, float value);
    void setPrecise(std::string_view key, double value);
    void setFlag(std::string_view key, bool value);
    void remove(std::string_view key);

    // Forgets what is in memory and reads the file anew; tests call it after a change of folder.
    void reload();

  private:
    void load() const;
    void set(std::string_view key, std::string value);
    void save() const;

    mutable bool loaded_ = false;
    mutable std::map<std::string, std::string, std::less<>> values_;
};

}  // namespace ink
