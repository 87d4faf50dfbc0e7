#pragma once

/// How it went when the user wanted to pay for something. Unless it is done, nothing has changed.
enum class Sale { Done, NotOnOffer, CannotPay };
