/*
 * Gives LiveFeature the "sales" name and the start and end requests, built from an id.
 */
namespace Ridar;

sealed class SalesTimes() : LiveFeature("sales", static id => new Server.SalesStart(id), static id => new Server.SalesEnd(id));
