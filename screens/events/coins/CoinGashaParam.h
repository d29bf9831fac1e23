// What the three screens of a draw for coins hand on: CoinGasha, CoinGashaEffect, CoinGashaResult.
#pragma once
#include <memory>

#include "wire/Events.h"

namespace Ovra {
class ViewBase;
}

namespace Ovra::Lumeth {

struct CoinGashaParam {
    int EventID = 0;
    std::string PageEndData;                          // until when draws are possible
    Connection::EventCoinGashaStatus CoinGashaStatus;  // after the last draw
    Connection::CastCoinGashaReply CastGashaReply;     // of the last draw
};
using CoinGashaParamPtr = std::shared_ptr<CoinGashaParam>;

// What the second or third screen has been opened with. None on the way back: there is nothing to show, so it leaves for the first.
CoinGashaParamPtr TakeCoinGashaParam(ViewBase& view);

}  // namespace Ovra::Lumeth
