using System.Security.Cryptography;
using System.Text;
using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Tests.TestOrder))]
[assembly: TestMethodOrderer(typeof(Tests.TestOrder))]
[assembly: TestCaseOrderer(typeof(Tests.TestOrder))]

namespace Tests;

/// <summary>
/// The runner would sort by the checkout's path. This deals the tests by names and the number TEST_ORDER, alike everywhere.
/// </summary>
internal sealed class TestOrder : ITestCollectionOrderer, ITestMethodOrderer, ITestCaseOrderer
{
    private static readonly string _seed = Environment.GetEnvironmentVariable("TEST_ORDER") ?? "0";

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> collections) where T : ITestCollection =>
        Deal(collections, static collection => collection.TestCollectionDisplayName.Split(" (id")[0]);

    public IReadOnlyCollection<T?> OrderTestMethods<T>(IReadOnlyCollection<T?> methods) where T : notnull, ITestMethod =>
        Deal(methods, static method => method?.MethodName ?? "");

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> cases) where T : notnull, ITestCase =>
        Deal(cases, static one => one.TestCaseDisplayName);

    private static List<T> Deal<T>(IReadOnlyCollection<T> items, Func<T, string> name) =>
        [.. items.OrderBy(item => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(_seed + name(item)))), StringComparer.Ordinal)];
}
