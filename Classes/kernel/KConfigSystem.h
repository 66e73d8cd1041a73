/*
 * Holds the configuration tables in a map from id to an owned table; the class can be created by
 * name through its runtime class.
 */
#pragma once

#include <map>
#include <memory>

#include "Classes/kernel/IConfigSystem.h"

namespace ZR {

// KConfigSystem loads the configuration tables, all of them at start-up.
class KConfigSystem : public IConfigSystem {
  public:
    static inline const KRuntimeClass classKConfigSystem{"KConfigSystem", &classIConfigSystem,
                                                         &CreateNew<KConfigSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKConfigSystem; }

    void Initial() override;
    void Release() override { m_Tables.clear(); }

    const KTableFile* GetTableFile(int id) override;
    // The map owns the tables, so this destroys the one under the id; an id that isn't there is
    // ignored.
    void CloseTableFile(int id) override { m_Tables.erase(id); }
    bool OpenExtendTableFile(int id, const std::string& path) override;

  private:
    std::map<int, std::unique_ptr<KTableFile>> m_Tables;
};

}  // namespace ZR
