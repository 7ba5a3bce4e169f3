#pragma once

#include <cstdint>

namespace talvora {

// Errors raised by the client itself. Callbacks receive them in place of the server's result code, which is never
// negative.
enum class Error : std::int32_t {
  None = 0,
  NoResponse = -1,
  NetworkDisconnected = -2,
  LazyRequestFileAppendFail = -3,
  LazyRequestFileReadFail = -4,
  NoMessage = -5,
  MakePostDataFail = -6,
  EncryptionFail = -7,
  DecryptionFail = -8,
  ResponseError = -9,  // an HTTP status outside 200 to 299, or a result code other than 0
  MemoryStreamError = -10,
  BinaryReaderError = -11,
  UndefinedProtocol = -12,  // the response has an unknown message identifier
  CreateMessageFail = -13,
  Exception = -14,
  SendingFileNotExist = -15,
  RequestTimeOut = -16,  // also if a download stalls
  ConnectionTimedOut = -17,
  DownloadAssetBundleFail = -18,
  NotEnoughDiskSpace = -19,
};

}  // namespace talvora
