/*
 * Supplies LiveFeature with its key and with the requests that start and end one by id.
 */
namespace Ridar;

sealed class WexlinTimes() : LiveFeature("wexlin", static id => new Server.WexlinEventStart(id), static id => new Server.WexlinEventEnd(id));
