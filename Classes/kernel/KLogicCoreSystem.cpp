/*
 * Passes each command to the manipulater registered under its number and drops those for which
 * there is none.
 */
#include "Classes/kernel/KLogicCoreSystem.h"

namespace ZR {

void KLogicCoreSystem::Release() {
    m_Manipulaters = {};
    m_LogicDataMap.clear();
}

void KLogicCoreSystem::RegisterManipulater(std::unique_ptr<IManipulater> manipulater) {
    // A null manipulater gets the array's size as its index, so the check below rejects it too.
    const std::size_t index = manipulater ? manipulater->GetIndex() : m_Manipulaters.size();
    if (index < m_Manipulaters.size()) m_Manipulaters[index] = std::move(manipulater);
}

void KLogicCoreSystem::PushCommand(const CommandData& command) {
    const std::size_t index = command.manipulater;
    if (index < m_Manipulaters.size() && m_Manipulaters[index]) {
        m_Manipulaters[index]->OnCommand(command);
    }
}

}  // namespace ZR
