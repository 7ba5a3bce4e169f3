// Lists functions of the cloud SDK that the game never calls. Only the tests use this list.
#pragma once

#include "client/sdk/cloud/payment/Payment.hpp"

namespace talvora::Zumbra {

using PaymentStatus = Payment::ErrorCode;
using PaymentProduct = const Payment::Product&;
using PaymentVoucher = const Payment::Voucher&;

template <class... Entries>
struct EntryTable {};

using UncalledEntries = EntryTable<
    // Not needed, because the game holds sessions only through shared pointers.
    Entry<"delete_IdentitySessionBase", void(Handle)>,  //
    Entry<"delete_Session", void(Handle)>,              //
    Entry<"Session_Upcast", Handle(Handle)>,            //
    Entry<"new_SwigTools", Handle()>,                   //
    Entry<"delete_SwigTools", void(Handle)>,
    // Constructors that the C++ classes don't offer.
    Entry<"new_OtherPlayer_0", Handle()>,  //
    Entry<"new_Channel_0", Handle(Handle, Text, Handle)>,
    // The C++ class Payment always calls the overload with all parameters.
    Entry<"Payment_FetchCatalog_1", PaymentStatus(Handle, Context)>,
    Entry<"Payment_FetchCatalog_2", PaymentStatus(Handle)>,
    Entry<"Payment_PurchaseProduct_1", PaymentStatus(Handle, PaymentProduct, Context, Context)>,
    Entry<"Payment_PurchaseProduct_3", PaymentStatus(Handle, PaymentProduct, Context, Context, TextOut)>,
    Entry<"Payment_RestorePurchases_1", PaymentStatus(Handle, Context, Context)>,
    Entry<"Payment_RestorePurchases_2", PaymentStatus(Handle, Context)>,
    Entry<"Payment_RestorePurchases_3", PaymentStatus(Handle)>,
    Entry<"Payment_FetchWallet_1", PaymentStatus(Handle, Context)>,
    Entry<"Payment_FetchWallet_2", PaymentStatus(Handle)>,
    Entry<"Payment_ConsumeVoucher_1", PaymentStatus(Handle, PaymentVoucher, Context)>,
    Entry<"Payment_ConsumeVoucher_2", PaymentStatus(Handle, PaymentVoucher)>,
    Entry<"Payment_SendGift_1", PaymentStatus(Handle, Text, Text, Context)>,
    Entry<"Payment_SendGift_2", PaymentStatus(Handle, Text, Text)>,
    Entry<"Payment_ReportReward_1", PaymentStatus(Handle, Text, Context)>,
    Entry<"Payment_ReportReward_2", PaymentStatus(Handle, Text)>,
    Entry<"Payment_DeliverReward_1", PaymentStatus(Handle, Text, Context)>,
    Entry<"Payment_DeliverReward_2", PaymentStatus(Handle, Text)>>;

}  // namespace talvora::Zumbra
