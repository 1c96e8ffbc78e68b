/*
 * A flag, false until Init, decides whether written errors reach the popup.
 */
#pragma once

#include "client/tools/devkit/MLogWriter.h"

namespace vanta {

// Shows errors in a popup.
class MLogPopupWriter : public MLogWriter {
public:
    void Init() override { _isEnable = true; }
    void Write(const MLogData& data) override;

private:
    bool _isEnable = false;
};

}
